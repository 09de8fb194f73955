// Names that the drawing kit shares with the game or the platform, and which of them is meant here.
global using Align = Bake.Art.Align;
global using Cut = Q8206.Util.Cut;
global using Lettering = Bake.Art.Lettering;
global using Outline = Stage.Outline;
global using Palette = Q8206.Util.Palette;
global using Paper = Bake.Art.Paper;
global using Recolour = Q8206.Util.Recolour;
global using TextStyle = Bake.Art.TextStyle;
global using World = Bake.Art.World;
