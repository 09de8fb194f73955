/*
 * Builds a still scene in its constructor: a landscape of three bands fills the node, and two
 * figures are added after it so that they stand in front.
 */
using Q8206.World.Battle;
using Stage;

namespace Q8206.Util;

/// <summary>The meadow behind the first locker, with Kasahara and Norma on it.</summary>
public sealed class Meadow : Node
{
    public Meadow()
    {
        Fill();
        BlocksTouches = true;
        Add(new Landscape(Band("Sky/BattleSky"), Band("BG/BattleBG"), Band("FL/BattleFL")) { Ground = 480 }).Fill();
        Add(new ScreenFigure("Person", "WorldPerson021") { Mood = "happy", Anchor = new(0.5f, 0), Position = new(-130, 760), Scale = new(1.55f) });
        Add(new ScreenFigure("Other", "WorldOther001") { Anchor = new(0.5f, 0), Position = new(145, 770), Scale = new(1.6f) });
    }

    /// <summary>
    /// "Sky/BattleSky" becomes "Sky/BattleSky01.png" in the background folder. A null from Find is
    /// passed on to Landscape.
    /// </summary>
    static Picture? Band(string name) => Engine.Current.Assets.Find($"Assets/AssetBundle/BackGround/{name}01.png");
}
