// Names that the drawing kit shares with the game or the platform, and which of them is meant here.
global using Cut = Q8206.Util.Cut;
global using Lettering = Bake.Art.Lettering;
global using Outline = Stage.Outline;
global using Palette = Q8206.Util.Palette;
global using Paper = Bake.Art.Paper;
global using Recolour = Q8206.Util.Recolour;
global using World = Bake.Art.World;
