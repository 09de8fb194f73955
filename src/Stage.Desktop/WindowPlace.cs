namespace Stage.Desktop;

/// <summary>Where a window lies, in the system's units, and whether it fills the screen instead, with or without its title.</summary>
public sealed record WindowPlace(int X, int Y, int Width, int Height, bool IsFull, bool IsMaximised = false)
{
    public override string ToString() => $"{X} {Y} {Width} {Height} {IsFull}{(IsMaximised ? " maximised" : "")}";

    /// <summary>Null for anything but what <see cref="ToString"/> wrote.</summary>
    public static WindowPlace? Read(string text) => text.Split(' ') is [var x, var y, var width, var height, var full, .. var more]
        && int.TryParse(x, out int left) && int.TryParse(y, out int top) && int.TryParse(width, out int wide) && int.TryParse(height, out int high)
        && bool.TryParse(full, out bool isFull) && wide > 0 && high > 0 && more is [] or ["maximised"]
        ? new(left, top, wide, high, isFull, more.Length > 0) : null;
}
