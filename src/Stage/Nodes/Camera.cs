namespace Stage;

/// <summary>Looks at a <see cref="World"/>, without perspective. Being a node it can be moved, shaken and followed like any other.</summary>
public sealed class Camera : Node
{
    /// <summary>Half the height that the view shows, in units of pictures, which are those of the ground in a world without a slant.</summary>
    public float HalfHeight { get; set; } = 5;
}
