global using Cut = Q8206.Util.Cut;
global using Outline = Stage.Outline;
global using Palette = Q8206.Util.Palette;
global using Recolour = Q8206.Util.Recolour;
