/*
 * Compiles three programs from one shared vertex stage and one shared start of the pixel stage,
 * then chooses among them for each draw command. The constructor builds them all, so it needs the
 * context current on the calling thread, as do Use and Dispose. Use has to come before the
 * triangles of its command: it binds the program and sets the values that differ between commands.
 * The picture is read from texture unit 0 and the mask from unit 1, and unit 0 is the active one
 * again when Use returns.
 */
using Silk.NET.OpenGL;

namespace Stage.Desktop;

/// <summary>The card's own programs: one for plain pictures, one for those that are cut by a mask, one for layers in other colours.</summary>
sealed class GlShaders : IDisposable
{
    /// <summary>A program, and where it takes what changes from command to command.</summary>
    sealed record Shader(uint Id, int Scale, int Threshold, int Turn, int Fringe);

    const string VertexCode = """
        #version 330
        layout(location = 0) in vec2 position; layout(location = 1) in vec2 uv; layout(location = 2) in vec4 color; layout(location = 3) in vec4 fx;
        uniform vec4 scale;
        out vec4 vColor; out vec4 vFx; out vec2 vUv;
        void main() { gl_Position = vec4(position * scale.xy + scale.zw, 0.0, 1.0); vColor = color; vUv = uv; vFx = fx; }
        """;
    /// <summary>
    /// The first fx value fades a colour to its grey, the second to its own alpha in all three
    /// channels, which is white where colours are multiplied by alpha.
    /// </summary>
    const string PixelHead = """
        #version 330
        uniform sampler2D picture;
        in vec4 vColor; in vec4 vFx; in vec2 vUv;
        out vec4 result;
        vec4 shade()
        {
            vec4 c = texture(picture, vUv);
            c.rgb = mix(c.rgb, vec3(dot(c.rgb, vec3(0.299, 0.587, 0.114))), vFx.r);
            c.rgb = mix(c.rgb, c.aaa, vFx.g);
            return c * vColor;
        }

        """;

    readonly GL _gl;
    readonly Shader _plain, _dissolve, _graded;

    public GlShaders(GL gl)
    {
        _gl = gl;
        _plain = Compile(PixelHead + "void main() { result = shade(); }");
        // The mask's green adds steps finer than one step of red. With a threshold of 0.5 and a
        // sign of 1, brightness 0.494 shows nothing, 0.5 half and 0.506 all; a sign of -1 reverses
        // this.
        _dissolve = Compile(PixelHead + """
            uniform sampler2D mask; uniform vec3 threshold;
            void main()
            {
                float bright = dot(texture(mask, threshold.z > 0.0 ? vUv.yx : vUv).rg, vec2(1.0, 1.0 / 255.0));
                result = shade() * smoothstep(-0.006, 0.006, (bright - threshold.x) * threshold.y);
            }
            """);
        // Red is sampled to one side and green and blue to the other; the larger alpha keeps both
        // edges visible. shade() is not called, so fx has no effect here.
        _graded = Compile(PixelHead + """
            uniform mat3 turn; uniform float fringe;
            void main()
            {
                vec4 red = texture(picture, vUv + vec2(fringe, 0.0)), rest = texture(picture, vUv - vec2(fringe, 0.0));
                result = vec4((turn * red.rgb).r, (turn * rest.rgb).gb, max(red.a, rest.a)) * vColor;
            }
            """);
    }

    Shader Compile(string pixel)
    {
        uint program = _gl.CreateProgram();
        foreach (var (type, code) in new[] { (ShaderType.VertexShader, VertexCode), (ShaderType.FragmentShader, pixel) })
        {
            uint part = _gl.CreateShader(type);
            _gl.ShaderSource(part, code);
            _gl.CompileShader(part);
            if (_gl.GetShader(part, ShaderParameterName.CompileStatus) == 0)
                throw new InvalidOperationException(_gl.GetShaderInfoLog(part));
            _gl.AttachShader(program, part);
            // Only marks it: an attached shader lives as long as its program.
            _gl.DeleteShader(part);
        }
        _gl.LinkProgram(program);
        // Uniform1 writes to the program in use, so this precedes setting the mask's unit.
        _gl.UseProgram(program);
        if (_gl.GetUniformLocation(program, "mask") is >= 0 and var mask)
            _gl.Uniform1(mask, 1);
        return new(program, _gl.GetUniformLocation(program, "scale"), _gl.GetUniformLocation(program, "threshold"),
            _gl.GetUniformLocation(program, "turn"), _gl.GetUniformLocation(program, "fringe"));
    }

    /// <summary>Has the next triangles drawn as a command wants them, on something of this size.</summary>
    /// <param name="flip">-1 for what keeps its bottom row first, else 1.</param>
    public void Use(in DrawCommand c, int width, int height, float flip)
    {
        // Dissolving goes first: a command with both a mask and a grade is drawn without the
        // grade.
        var shader = c.Dissolve != null ? _dissolve : c.Grade != default ? _graded : _plain;
        _gl.UseProgram(shader.Id);
        // Maps pixels to -1..1: at a width of 800, x = 0, 400 and 800 become -1, 0 and 1. A flip
        // of -1 turns y over.
        _gl.Uniform4(shader.Scale, 2f / width, flip * 2f / height, -1, -flip);
        if (c.Dissolve is { } d)
        {
            _gl.Uniform3(shader.Threshold, d.Threshold, d.IsDarkFirst ? -1f : 1f, d.IsLying ? 1f : 0f);
            _gl.ActiveTexture(TextureUnit.Texture1);
            _gl.BindTexture(TextureTarget.Texture2D, ((GlTexture)d.Mask).Id);
            // Textures are bound elsewhere without naming a unit, so unit 0 must be active again.
            _gl.ActiveTexture(TextureUnit.Texture0);
        }
        if (shader == _graded)
        {
            Span<float> colours = stackalloc float[9];
            SetColours(colours, c.Grade);
            // The matrix is written by rows while OpenGL keeps columns, hence the transposing.
            _gl.UniformMatrix3(shader.Turn, 1, true, colours);
            _gl.Uniform1(shader.Fringe, c.Grade.Fringe / width);
        }
    }

    /// <summary>Turns colours about the greys, which keep their place, and draws them towards those; row by row.</summary>
    static void SetColours(Span<float> rows, Grade grade)
    {
        var (sin, cos) = MathF.SinCos(grade.Hue * MathF.PI / 180);
        const float r = 0.213f, g = 0.715f, b = 0.072f;
        ReadOnlySpan<float> greys = [r, g, b];
        // Each row sums to 1, so greys stay as they are; a hue of 0 gives the identity.
        ReadOnlySpan<float> turned =
        [
            r + cos * (1 - r) - sin * r, g - cos * g - sin * g, b - cos * b + sin * (1 - b),
            r - cos * r + sin * 0.143f, g + cos * (1 - g) + sin * 0.14f, b - cos * b - sin * 0.283f,
            r - cos * r - sin * (1 - r), g - cos * g + sin * g, b + cos * (1 - b) + sin * b,
        ];
        // Saturation 0 changes nothing and -1 leaves only grey. At hue 0 and 0.5, the first row
        // becomes 1.3935, -0.3575, -0.036, which still sums to 1.
        for (int i = 0; i < 9; i++)
            rows[i] = greys[i % 3] + (turned[i] - greys[i % 3]) * (1 + grade.Saturation);
    }

    public void Dispose()
    {
        foreach (var shader in (ReadOnlySpan<Shader>)[_plain, _dissolve, _graded])
            _gl.DeleteProgram(shader.Id);
    }
}
