/// <summary>
/// Moves shapes along the x axis and checks on both sides of the computed contact that Overlaps
/// changes from true to false, whichever of the two shapes is asked.
/// </summary>
public class ShapeTests
{
    [Theory] // Each against a circle of radius 1 at x = 0.
    [InlineData("circle", 1.9f, 2.1f)]
    [InlineData("box", 1.9f, 2.1f)]
    [InlineData("capsule", 2.9f, 3.1f)]
    [InlineData("turned", 2.3f, 2.5f)] // a box on its corner
    [InlineData("arrow", 0.9f, 1.2f)] // hollow towards the circle
    [InlineData("doubled", 2.9f, 3.1f)] // its radius grows with it
    public void Shapes_touch_where_they_show(string name, float near, float far)
    {
        var circle = new Shape().SetOutline([default], 1);
        circle.Place(Matrix3x2.Identity);
        var shape = name switch
        {
            "circle" or "doubled" => new Shape().SetOutline([default], 1),
            "capsule" => new Shape().SetOutline([new(-1.5f, 0), new(1.5f, 0)], 0.5f),
            "arrow" => new Shape().SetOutline([new(0, 0), new(-1, 2), new(3, 0), new(-1, -2)]),
            _ => Shape.Box(-Vector2.One, Vector2.One),
        };
        var own = name switch
        {
            "turned" => Matrix3x2.CreateRotation(MathF.PI / 4),
            "doubled" => Matrix3x2.CreateScale(2),
            _ => Matrix3x2.Identity,
        };
        bool TouchesAt(float x)
        {
            // The shape's own turn or scale comes first, so that x stays a distance in the world.
            shape.Place(own * Matrix3x2.CreateTranslation(x, 0));
            Assert.Equal(shape.Overlaps(circle), circle.Overlaps(shape));
            return shape.Overlaps(circle);
        }
        // For the box on its corner, 1.414 + 1 = 2.414 lies between 2.3 and 2.5. The arrow's
        // slanted notch touches up to √5 / 2, about 1.118.
        Assert.Equal((true, false), (TouchesAt(near), TouchesAt(far)));
    }
}
