namespace Q8206.Util
{
    [NothingLeadsHere]
    public enum FillAxis { Horizontal, Vertical }

    /// <summary>Shows only a part of a picture, cut along one axis. Borders keep their shape, nothing is squashed.</summary>
    [NothingLeadsHere]
    public sealed class ImageFilled : IMeshModifier
    {
        public float FillAmount { get; set => field = Math.Clamp(value, 0, 1); } = 1;
        public FillAxis Axis { get; init; }

        /// <summary>Fills from the right or the top.</summary>
        public bool IsReverse { get; init; }

        public void Modify(Span<Vertex> vertices, int behind)
        {
            if (FillAmount >= 1)
                return;
            float min = float.MaxValue, max = float.MinValue;
            foreach (ref readonly var vertex in vertices)
                (min, max) = (MathF.Min(min, At(vertex.Position)), MathF.Max(max, At(vertex.Position)));
            // A picture fills from the left or from the bottom, and y is largest at the bottom.
            var (start, end) = IsReverse == (Axis == FillAxis.Horizontal) ? (max, min) : (min, max);
            float cut = start + FillAmount * (end - start);
            for (int i = 0; i + 4 <= vertices.Length; i += 4)
                Cut(vertices.Slice(i, 4), start, end, cut);
        }

        float At(Vector2 v) => Axis == FillAxis.Horizontal ? v.X : v.Y;

        Vector2 With(Vector2 v, float at) => Axis == FillAxis.Horizontal ? v with { X = at } : v with { Y = at };

        void Cut(Span<Vertex> quad, float start, float end, float cut)
        {
            // Two opposite corners are enough to know where the quad, and its part of the texture, begins and ends.
            ref readonly var a = ref quad[0];
            ref readonly var b = ref quad[2];
            float from = At(a.Position), extent = At(b.Position) - from;
            float texture = At(a.Uv) + (At(b.Uv) - At(a.Uv)) * (extent == 0 ? 0 : Math.Clamp((cut - from) / extent, 0, 1));
            foreach (ref var vertex in quad)
            {
                if ((At(vertex.Position) - start) / (end - start) <= FillAmount)
                    continue;
                vertex.Position = With(vertex.Position, cut);
                vertex.Uv = With(vertex.Uv, texture);
            }
        }
    }
}

namespace Q8206.Util.UiEffect
{
    /// <summary>Lays a vertical and a horizontal gradient of two colours each over a picture, or a text without its outline.</summary>
    [NothingLeadsHere]
    public sealed class GradientColor : IMeshModifier
    {
        public Rgba ColorTop { get; set; } = Rgba.White;
        public Rgba ColorBottom { get; set; } = Rgba.White;
        public Rgba ColorLeft { get; set; } = Rgba.White;
        public Rgba ColorRight { get; set; } = Rgba.White;

        /// <summary>Moves the gradients, in shares of the height and width.</summary>
        public float GradientOffsetVertical { get; set; }
        public float GradientOffsetHorizontal { get; set; }

        /// <summary>Each letter gets the whole gradient.</summary>
        public bool SplitTextGradient { get; set; }

        public void Modify(Span<Vertex> vertices, int behind)
        {
            vertices = vertices[behind..];
            int part = SplitTextGradient ? 4 : vertices.Length;
            for (int i = 0; i < vertices.Length; i += part)
                Colour(vertices.Slice(i, Math.Min(part, vertices.Length - i)));
        }

        void Colour(Span<Vertex> vertices)
        {
            Vector2 min = new(float.MaxValue), max = new(float.MinValue);
            foreach (ref readonly var vertex in vertices)
                (min, max) = (Vector2.Min(min, vertex.Position), Vector2.Max(max, vertex.Position));
            var size = max - min;
            foreach (ref var vertex in vertices)
            {
                float up = size.Y > 0 ? (max.Y - vertex.Position.Y) / size.Y : 0, right = size.X > 0 ? (vertex.Position.X - min.X) / size.X : 0;
                vertex.Color = vertex.Color * Rgba.Mix(ColorBottom, ColorTop, Math.Clamp(up + GradientOffsetVertical, 0, 1))
                    * Rgba.Mix(ColorLeft, ColorRight, Math.Clamp(right + GradientOffsetHorizontal, 0, 1));
            }
        }
    }
}
