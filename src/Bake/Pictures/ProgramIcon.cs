namespace Bake.Pictures;

/// <summary>The window's icon as a file that Windows shows for the program: the same picture in each size that folders and task bars use.</summary>
static class ProgramIcon
{
    static readonly int[] Sides = [256, 64, 48, 32, 24, 16];

    public static void Write(string path)
    {
        const int head = 6, row = 16;
        byte[][] pictures = [.. Sides.Select(FacePictures.WindowIcon)];
        using var file = new BinaryWriter(File.Create(path));
        file.Write([0, 0, 1, 0, (byte)Sides.Length, 0]); // an icon, and how many pictures it has
        int at = head + row * Sides.Length;
        foreach (var (side, picture) in Sides.Zip(pictures))
        {
            file.Write([(byte)side, (byte)side, 0, 0, 1, 0, 32, 0]); // 256 is written as 0; one plane of 32 bits
            file.Write(picture.Length);
            file.Write(at);
            at += picture.Length;
        }
        foreach (var picture in pictures)
            file.Write(picture);
    }
}
