namespace Bake.Art;

/// <summary>A moment, 0 to 1, of a motion; written "walk:0.25", or "walk" for its most telling moment.</summary>
public readonly record struct Moment(string Motion, float Time)
{
    public static Moment Read(string text) => text.Split(':') switch
    {
        [var motion, var time] => new(motion, float.Parse(time)),
        _ => new(text, text switch { "attack" => .55f, "hurt" => .35f, "fall" => 1, "cheer" => .4f, _ => 0 }),
    };

    /// <summary>The face that goes with it.</summary>
    public string Mood => Motion switch
    {
        "fall" => "down",
        "cheer" => "happy",
        "hurt" when Time is > .1f and < .95f => "hurt",
        "attack" when Time is > .1f and < .95f => "effort",
        _ => "",
    };
}
