using Bake.Art;
using Bake.Figures;

namespace Bake.Pictures;

/// <summary>
/// Everybody's portraits. In the office people are on photographs, on trips on postage stamps.
/// The heads alone are called ui/head/LOOK, the stamps ui/stamp/LOOK, in other moods ui/head/LOOK-MOOD; heads with shoulders, for small
/// photographs, ui/bust/LOOK. Photographs of employees are ui/photo/LOOK and ui/photo/LOOK-happy, the large one for those who join
/// ui/portrait/LOOK.
/// The President's stamp is the icon of the window, too: window/icon.
/// Anything else can be put on the empty ui/frame/stamp, of any size, leaving a tenth free all round.
/// </summary>
sealed class FacePictures(Output output)
{
    const string Root = "Assets/AssetBundle/";
    const int Chief = Define.SectionChiefCharacterId;

    /// <summary>Those who have odd jobs to give.</summary>
    static readonly string[] Employers = ["innkeeper", "shopkeeper", "inkwitch"];

    /// <summary>By the number of the speaker. Those who speak on boards are on stamps.</summary>
    static readonly Dictionary<int, (string Look, Frame Frame)> Talkers = new()
    {
        [1] = ("chief", Frame.Photo), [2] = ("chief", Frame.Stamp), [11] = ("norma", Frame.Photo), [12] = ("norma", Frame.Stamp),
        [22] = ("15", Frame.Stamp), [32] = ("40", Frame.Stamp),
        [201] = ("employee1", Frame.Stamp),
    };

    /// <summary>Pictures lie on pages of their own wherever a screen wants them without the others.</summary>
    public static void Bake(Output output)
    {
        var faces = new FacePictures(output);
        faces.BakeFrames();
        faces.BakeStaff();
        faces.BakeHosts();
        faces.BakeWorkers();
        faces.BakeCompanions();
        faces.BakeTalkers();
    }

    void BakeFrames()
    {
        const float hole = 12;
        output.Panel("ui/frame/stamp", new(18, 18, 18, 18), (canvas, box) =>
            Portraits.DrawSheet(canvas, box.Width, box.Height, Frame.Stamp, hole / .115f), piece: hole);
        output.File("window/icon", WindowIcon());
    }

    /// <summary>A square picture file.</summary>
    public static byte[] WindowIcon(int side = 256)
    {
        using var icon = new SKBitmap(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(icon))
            Portraits.Draw(canvas, "president", side / 2, side / 2, side * .88f, side * .96f, Frame.Stamp);
        using var png = icon.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    void BakeStaff()
    {
        Staff((id, look) => Face("IconCharacter/OfficePerson/IconOfficePerson", id, look, 112, 124, Frame.Photo));
        Staff((id, look) =>
            Face("IconCharacter/OfficePerson/IconOfficePersonSilhouette", id, look, 112, 124, Frame.Photo, "shade",
                Recolour.Silhouette(Palette.Stone)));
        Staff((id, look) =>
        {
            Face("IconCharacter/OfficePersonMini/IconOfficePersonMini", id, look, 72, 80, Frame.Bust);
            Face("IconCharacter/OfficePersonMini/IconOfficePersonMiniSilhouette", id, look, 72, 72, Frame.None,
                colour: Recolour.Silhouette(Palette.Stone));
        });
        Staff((id, look) => Face("IconCharacter/WorldPerson/IconWorldPerson", id, look, 98, 108, Frame.Stamp));
        for (var id = 1; id <= Chief; id++)
        {
            output.StartPage(); // of their own, since few go on a trip
            foreach (var mood in (string[])["", "happy", "hurt"])
                Portrait($"ui/head/{Name($"employee{id}", mood)}", $"employee{id}", 90, 90, Frame.None, mood);
            Stamp($"employee{id}");
        }
        Staff((_, look) => Portrait($"ui/bust/{look}", look, 81, 90, Frame.Bust));
        Staff((id, look) => output.Picture($"ui/portrait/{look}", 324, 414,
            canvas => Portraits.Draw(canvas, look, 162, 207, 324, 414, Frame.Photo, "happy"), scale: 1.5f));
        for (var id = 1; id <= Chief; id++)
        {
            output.StartPage();
            Portrait($"ui/photo/employee{id}", $"employee{id}", 192, 236, Frame.Photo);
            Portrait($"ui/photo/employee{id}-happy", $"employee{id}", 192, 236, Frame.Photo, "happy");
        }
    }

    /// <summary>Whom one meets on boards.</summary>
    void BakeHosts()
    {
        output.StartPage();
        Stamp("norma");
        Stamp($"employee{Chief}", "happy");
        foreach (var host in Employers)
            Portrait($"ui/bust/{host}-happy", host, 99, 110, Frame.Bust, "happy");
    }

    void BakeWorkers()
    {
        for (var id = 1; id <= People.WorkerCount; id++)
        {
            if (id % People.WorkersEach == 1)
                output.StartPage(); // each employee has workers of his own
            Face("IconCharacter/WorldWorker/IconWorldWorker", id, $"worker{id}", 64, 64, Frame.None);
        }
        output.StartPage();
        for (var id = 1; id <= People.WorkerCount; id++)
            Portrait($"ui/bust/IconWorldWorker{id:000}", $"worker{id}", 63, 70, Frame.Bust);
        output.StartPage();
        for (var id = 1; id <= People.WorkerCount; id++)
        {
            var look = $"worker{id}";
            output.Picture($"{Root}Character/World/Worker/WorldWorker{id:000}.png", new SKRect(-30, -60, 30, 0),
                canvas => People.Draw(canvas, look, View.Side, "run:0.25", 0, 0, 60), reach: 24);
        }
    }

    void BakeCompanions()
    {
        output.StartPage();
        for (var id = 1; id <= Cast.Companions.Length; id++)
        {
            Face("IconCharacter/WorldCompanion/IconWorldCompanion", id, Cast.Companions[id - 1], 98, 108, Frame.Stamp);
            Portrait($"ui/head/companion{id}", Cast.Companions[id - 1], 90, 90, Frame.None);
        }
    }

    void BakeTalkers()
    {
        output.StartPage();
        for (var id = 1; id < Chief; id++)
            Talker(100 + id, $"employee{id}", Frame.Photo);
        foreach (var (id, (look, frame)) in Talkers)
            Talker(id, look, frame);
        // Somebody who is only heard.
        output.Picture($"{Root}ScenarioTalker/IconScenarioTalker0999.png", 150, 150, static canvas =>
        {
            Portraits.Draw(canvas, "chief", 75, 75, 150, 150, Frame.Stamp, ground: "lilac", colour: Recolour.Silhouette(Palette.Char));
            Paper.Stroke(canvas, "M61 66c0 -20 30 -20 30 -1c0 13 -15 12 -15 26", Palette.Get("cream"), 9);
            Paper.Fill(canvas, "O76 105 6", Palette.Get("cream"));
        }, reach: 6);
    }

    /// <summary>Everybody in the office, on a page of their own.</summary>
    void Staff(Action<int, string> bake)
    {
        output.StartPage();
        for (var id = 1; id <= Chief; id++)
            bake(id, $"employee{id}");
    }

    void Face(string address, int id, string look, float width, float height, Frame frame, string? ground = null, Recolour colour = default) =>
        Portrait($"{Root}{address}{id:000}.png", look, width, height, frame, "", ground, colour);

    void Talker(int id, string look, Frame frame) =>
        Portrait($"{Root}ScenarioTalker/IconScenarioTalker{id:0000}.png", look, 150, 150, frame);

    void Stamp(string look, string mood = "") => Portrait($"ui/stamp/{Name(look, mood)}", look, 98, 108, Frame.Stamp, mood);

    static string Name(string look, string mood) => mood == "" ? look : $"{look}-{mood}";

    void Portrait(string address, string look, float width, float height, Frame frame, string mood = "", string? ground = null,
        Recolour colour = default) =>
        output.Picture(address, width, height,
            canvas => Portraits.Draw(canvas, look, width / 2, height / 2, width, height, frame, mood, ground, colour: colour), reach: 6);
}
