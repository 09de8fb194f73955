using System.Text.Json;
using System.Text.RegularExpressions;
using Bake.Art;
using Bake.Figures;
using Stage.Skeletons;

namespace Bake.Pictures;

/// <summary>
/// What skills put on the field: skeletons with the motions Start, Idle and End, pictures one after the other, the light of the torch;
/// and board/effect/NAME, what happens to the team on a board, and chest/KIND, what it may open there.
/// </summary>
static partial class EffectPictures
{
    const string Root = "Assets/AssetBundle/Battle/";

    /// <summary>World units for a unit of the drawings. On the board the leader is 150 high.</summary>
    const float Unit = 1 / 60f, BoardUnit = 1 / 150f;

    /// <summary>Of things that are drawn as large as screens show them.</summary>
    const float ScreenUnit = 1 / 200f;

    /// <summary>Contour of the drawings; their parts have two thirds of it.</summary>
    const float Ink = 5.2f;

    /// <summary>Effects that the game shows as pictures one after the other.</summary>
    static readonly string[] Flipped = ["BattleEffect0005", "BattleEffect0006", "BattleEffect0007", Light];

    /// <summary>Where the torch's beam hits it adds its light to what is there.</summary>
    const string Light = "BattleSkill_LaserHit00001";

    /// <summary>Sweeps over everybody on the screen, with a box that the game looks for under the names of creatures' blows.</summary>
    const string Stamp = "BattleEffect0008";

    /// <summary>No part, but says in a pose that the effect hits.</summary>
    const string Hit = "touch";

    /// <param name="Looks">Further ones, by their number.</param>
    sealed record Effect(string Name, Rig Rig, Dictionary<string, Clip> Clips, Dictionary<string, Rig> Looks);

    public static void Bake(Output output)
    {
        Parallel.ForEach(Words.Languages, language => Words.In(language.Language, () =>
        {
            var effects = Read("skills").Where(effect => !Flipped.Contains(effect.Name));
            // Of twenty skills a team has five: each has a texture of its own.
            foreach (var effect in effects)
                BakeSkeletons(output, [effect], $"{AddressOf(effect.Name)}.png", name => $"{AddressOf(name)}_SkeletonData.asset");

            string AddressOf(string name) => $"{Root}SkillSkeleton/{name}-{language.Name}/{name}-{language.Name}";
        }));
        foreach (var effect in Read("skills").Where(effect => Flipped.Contains(effect.Name)))
            BakeFlipped(output, effect);
        foreach (var effect in Read("board"))
            BakeSkeletons(output, [effect], $"board/effect/{effect.Name}.png", name => $"board/effect/{name}", BoardUnit);
        BakeSkeletons(output, ReadChests(), "chest.png", name => $"chest/{name}", ScreenUnit);
        // Somebody who is called to help fights like any creature.
        foreach (string helper in (string[])["Ficus", "IronFicus"])
            Cast.Save(output, "Battle/Summons", helper, atlas => Cast.Creature(atlas, helper));
        output.Picture(Root + "SkillSprite/Namecard.png", new SKRect(-33, -21, 33, 21),
            canvas => Things.Get("battle/card").Draw(canvas, 0, 0, 1.74f, 3 / 1.74f));
        output.File(Root + "SkillTexture/Line1.png", Texture(64, 64, (_, y) => Math.Abs(y - 32) < 14 ? 1 : Math.Abs(y - 32) < 28 ? .7f : 0));
        output.File(Root + "SkillTexture/Line2.png", Texture(64, 64, (x, y) => Math.Abs(y - 32) < 10 + (x / 16 % 2 == 0 ? 4 : 0) ? 1 : 0));
        output.File(Root + "SkillTexture/Noise.png",
            Texture(128, 64, (x, y) => Math.Sin((x + 12 * Math.Sin(y * Math.Tau / 64)) * Math.Tau / 64) > .55 ? .8f : 0));
    }

    /// <summary>The effects of a table. Names in brackets stand for inscriptions.</summary>
    static Effect[] Read(string table)
    {
        var motions = ArtData.ReadTable("art/effects/motions.txt");
        return
        [
            .. from drawing in ArtData.ReadTable($"art/effects/{table}.txt")
               let written = Name().Replace(drawing.Value, name => Inscriptions.Get(name.Groups[1].Value))
               let rigs = LooksOf(written).Select(look => RigText.Read(look, new Dictionary<string, string>(), Ink, facing: 1)).ToArray()
               let clips = motions.Where(m => m.Key.StartsWith(drawing.Key + " "))
                   .ToDictionary(m => ArtData.Quote("phase", m.Key[(drawing.Key.Length + 1)..], phase => $"{Enum.Parse<SkillEffectState>(phase)}"),
                       m => Moving(rigs[0], m.Value))
               select new Effect(drawing.Key, rigs[0], clips, rigs.Index().Skip(1).ToDictionary(look => look.Index.ToString(), look => look.Item)),
        ];
    }

    static Clip Moving(Rig rig, string motion) => Clip.Read(motion, part => part == Hit || rig.Skeleton.Has(part));

    [GeneratedRegex(@"\[(\w+)\]")]
    private static partial Regex Name();

    /// <summary>Where a drawing names several things in one place, each look has the next of them.</summary>
    static IEnumerable<string> LooksOf(string drawing)
    {
        int count = Choice().Matches(drawing).Select(choice => choice.Value.Split('|').Length).DefaultIfEmpty(1).Max();
        return Enumerable.Range(0, count).Select(look => Choice().Replace(drawing, choice =>
            choice.Value.Split('|') is var things ? things[look % things.Length] : ""));
    }

    [GeneratedRegex("""[^\s"|]+(\|[^\s"|]+)+""")]
    private static partial Regex Choice();

    /// <summary>All chests share a drawing and motions, which each dyes and adds to.</summary>
    static IEnumerable<Effect> ReadChests()
    {
        const string Common = "chest";
        var (drawings, motions) = (ArtData.ReadTable("art/effects/chests.txt"), ArtData.ReadTable("art/effects/motions.txt"));
        foreach (var (name, text) in drawings.Where(drawing => drawing.Key != Common))
        {
            var (dyes, own) = (text[..text.IndexOf('\n')], text[(text.IndexOf('\n') + 1)..]);
            var rig = RigText.Read(drawings[Common] + own, dyes.Split(' ').Select(dye => dye.Split('=')).ToDictionary(dye => dye[0], dye => dye[1]),
                Ink * 1.5f, facing: 1);
            var clips = new Dictionary<string, Clip>();
            foreach (var owner in (ReadOnlySpan<string>)[Common, name])
                foreach (var (motion, poses) in motions.Where(motion => motion.Key.StartsWith(owner + " ")))
                    clips[motion[(owner.Length + 1)..]] = Clip.Read(poses, static _ => true); // what only some chests have moves with them
            yield return new(name, rig, clips, []);
        }
    }

    /// <summary>All lie on one texture, since they are wanted together.</summary>
    static void BakeSkeletons(Output output, IEnumerable<Effect> effects, string atlas, Func<string, string> address, float unit = Unit)
    {
        var sheet = new Sheet(2);
        var figures = effects.Select(effect =>
        {
            var figure = new Figure(effect.Name, unit, sheet);
            figure.Add(new Look("Side", effect.Rig, effect.Looks, [.. effect.Clips.Select(clip => new NamedClip(clip.Key, clip.Value))],
                ChangesOn: null), new(0, Ink));
            return (effect, figure);
        }).ToArray();
        output.File(atlas, sheet.Pack());
        foreach (var (effect, figure) in figures)
            output.Skeleton(address(effect.Name), WithTouch(figure.Finish(atlas), effect, unit));
    }

    /// <summary>The great stamp hits everybody who can be seen, also from as far away as a fight is ever looked at.</summary>
    static readonly SKRect WholeView = new(-1800, -1800, 1800, 60);

    /// <summary>Adds the area that hits, which is there only while a motion says so.</summary>
    static SkeletonData WithTouch(SkeletonData data, Effect effect, float unit)
    {
        static bool Touches(Key key) => key.Joints.ContainsKey(Hit);
        if (!effect.Clips.Values.Any(clip => clip.Keys.Any(Touches)))
            return data;
        var (bone, slot) = (data.Bones.Length, data.Slots.Length);
        var name = effect.Name == Stamp ? "AttackCollision1" : "Collision";
        var boxes = new List<(int, Attachment)>();
        var motions = data.Motions.Select(motion =>
        {
            var clip = effect.Clips[motion.Name];
            var last = clip.Keys.LastOrDefault(Touches);
            if (last != null)
            {
                var box = effect.Name == Stamp ? WholeView : effect.Rig.Bounds(clip.At(last.Time), InFront(effect.Rig, clip.At(last.Time)));
                Vector2 Corner(float x, float y) => new Vector2(x, -y) * unit;
                boxes.Add((slot,
                    new BoxAttachment(motion.Name,
                    [Corner(box.Left, box.Bottom), Corner(box.Right, box.Bottom), Corner(box.Right, box.Top), Corner(box.Left, box.Top)])));
            }
            var shown = new AttachmentTimeline(slot, [.. clip.Keys.Select(key => key.Time * clip.Seconds)],
                [.. clip.Keys.Select(key => Touches(key) ? motion.Name : null)]);
            return motion with { Timelines = [.. motion.Timelines, shown] };
        }).ToArray();
        return data with
        {
            Bones = [.. data.Bones, new(name.Replace("Collision", "Bone"), Figure.Main, Stage.Skeletons.Joint.Rest)],
            Slots = [.. data.Slots, new(name, bone, null)],
            Skins = [new(data.Skins[0].Name, data.Skins[0].Attachments.Concat(boxes)), .. data.Skins[1..]],
            Motions = motions,
        };
    }

    static string InFront(Rig rig, IReadOnlyDictionary<string, Art.Joint> pose) =>
        rig.Parts.Last(part => !pose.TryGetValue(part.Bone, out var joint) || joint.Wide != 0).Bone;

    /// <summary>The game shows thirty pictures a second; paper moves at half of that.</summary>
    static void BakeFlipped(Output output, Effect effect)
    {
        var phases = effect.Clips.ToDictionary(clip => clip.Key, object (clip) =>
        {
            var count = (int)MathF.Round(clip.Value.Seconds * 15);
            return Enumerable.Range(0, count).SelectMany(i =>
            {
                var address = $"{Root}SkillSpriteAnimationSprites/{effect.Name}/{clip.Key}{i:00}.png";
                output.Picture(address, new SKRect(-60, -60, 60, 60),
                    canvas => effect.Rig.Draw(canvas, clip.Value.At(i / (clip.Value.Loop ? count : count - 1f))), reach: 20);
                return new[] { address, address };
            }).ToArray();
        });
        phases["IsUseAdditive"] = effect.Name == Light;
        output.File($"{Root}SkillSpriteAnimationClip/{effect.Name}.asset", JsonSerializer.SerializeToUtf8Bytes(phases));
    }

    /// <summary>White, for tinting.</summary>
    static byte[] Texture(int width, int height, Func<int, int, float> opacity)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
                bitmap.SetPixel(x, y, SKColors.White.WithAlpha((byte)(255 * opacity(x, y))));
        }
        using var png = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
