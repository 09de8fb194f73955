namespace Q8206.Util;

/// <summary>Points on curves through space, and control points for the ends of one.</summary>
public static class BezierCurve
{
    public static void GetPointQuadratic(Vector3 start, Vector3 end, Vector3 p1, float t, out Vector3 result)
    {
        float u = 1 - t;
        result = u * u * start + 2 * u * t * p1 + t * t * end;
    }

    public static void GetPointCubic(Vector3 start, Vector3 end, Vector3 p1, Vector3 p2, float t, out Vector3 result)
    {
        float u = 1 - t;
        result = u * u * u * start + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * end;
    }

    /// <summary>The control points lie a third of the way out along the two directions, which follow the signs of the way on each axis.</summary>
    public static void GetControlPointQuadratic(Vector3 start, Vector3 end, Vector3 startVector, Vector3 endVector, out Vector3 p1, out Vector3 p2)
    {
        var way = end - start;
        var reach = new Vector3(Sign(way.X), Sign(way.Y), Sign(way.Z)) * way.Length() * 0.33f;
        p1 = start + reach * startVector;
        p2 = end + reach * endVector;
    }

    static float Sign(float value) => value < 0 ? -1 : 1;
}
