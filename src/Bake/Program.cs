using Bake.Art;

ArtData.Folder = "content/art";
Console.WriteLine($"{Icons.Names.Count()} icons");
