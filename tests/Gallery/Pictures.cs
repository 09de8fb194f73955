/*
 * Lays baked images on one page, several of them sharing the same bounds so that they form one
 * picture, such as the locker with its note.
 */
namespace Gallery;

/// <summary>Some of everything that is baked: landscape, logo, locker, room, faces, items.</summary>
sealed class Pictures : Page
{
    public Pictures()
    {
        Put(new Image("title/noon") { IsTiled = true, Shift = new(-464, 0) }, 0, -125, 640, 1261);
        var logo = Add(new Image($"title/logo-{Code}"));
        logo.Bounds = new(10, 40, 630, 500);
        Put(new Image("Assets/AssetBundle/Locker/LockerWorld005.png"), 140, 560, 284, 883);
        Put(new Image($"locker/5/note-{Code}"), 140, 560, 284, 883);
        // Floor comes first, then the parts 0 to 8, all with the same bounds, so the ten images
        // make up one room.
        foreach (var part in Enumerable.Range(0, 9).Select(static i => $"{i}").Prepend("floor"))
            Put(new Image($"office/1-2/{part}"), 300, 480, 640, 735);
        Put(new Image("ui/frame/stamp"), 20, 1024, 620, 1120);
        for (int i = 0; i < 5; i++)
        {
            Put(new Image($"Assets/AssetBundle/IconCharacter/WorldPerson/IconWorldPerson{i + 1:000}.png"), 20 + i * 124, 900, 118 + i * 124, 1008);
            Put(new Image($"Assets/AssetBundle/Item/IconItem{i + 1:0000}.png"), 30 + i * 124, 1040, 94 + i * 124, 1104);
        }
    }

    /// <summary>
    /// The cast goes by number, so both enums have to number their languages alike.
    /// </summary>
    static string Code => Define.Path((LocalizeType)Program.Language);
}
