using System.Numerics;
using Q8206.Data;
using Q8206.Definition;
using Q8206.OfficeTop;
using Q8206.Util;
using Q8206;
using Stage;

namespace Gallery;

/// <summary>Some minutes of the whole staff's day, at high speed.</summary>
class OfficeDay : HomePage
{
    readonly World _world;
    protected OfficeCharacterManager? Staff { get; private set; }
    protected OfficePlaces? Places { get; private set; }

    public override (int Pictures, int Frames) Motion => (Program.Number("pictures") ?? 12, Program.Number("frames") ?? 50);

    public OfficeDay()
    {
        _world = Add(new World());
        _world.Fill();
        _world.Camera.HalfHeight = 8.3f;
        _world.Camera.Position = new(-0.13f, -1.07f);
        Load();
    }

    async void Load()
    {
        await HomeTables.Load(this);
        string text = "";
        Engine.Current.Assets.Load<string>(OfficeMap.Address, read => text = read ?? "");
        while (text == "")
            await Task.Yield();
        var map = OfficeMap.Read(text);
        var places = Places = new OfficePlaces(map);
        var patterns = map.Floors.ToDictionary(floor => floor.Id, floor => (OfficePattern)(Program.Number("style") ?? (floor.Id + 1) % 3 + 1));
        foreach (var floor in map.Floors)
        {
            var pattern = patterns[floor.Id];
            Put(floor.PictureOf(pattern), floor.Place, 0).SortOrder = -2;
            foreach (var (thing, height) in floor[pattern].Things.Index())
            {
                var picture = Put(floor.PictureOf(pattern, thing), floor.Place, height);
                var index = floor[pattern].Objects.ToList().FindIndex(plan => plan.Thing == thing);
                if (index >= 0)
                    places.In(floor.Id, pattern)[index].Picture = picture;
            }
        }
        foreach (var strip in map.Boundaries)
            Put(strip.PictureOf(isJoined: true), strip.Place, 0).SortOrder = -1;
        Staff = _world.Add(new OfficeCharacterManager(places));
        await Staff.LoadAnimation();
        Staff.UpdateFloors(patterns);
        Director.I.Fade.SwitchFadeImmediately(false);
    }

    Image Put(string address, Vector2 place, float height)
    {
        // Pictures of rooms are drawn in a box around the back corner.
        var at = place + new Vector2(-260, 120) / 80;
        return _world.Add(new Image(address) { Size = new Vector2(520, 390) / 80, Position = at, Z = height - at.Y });
    }

    public override void Before(int picture)
    {
        if (picture == 0)
            Settle(120);
        Time.Speed = Program.Number("speed") ?? 10;
    }
}

/// <summary>Everybody gets up at once, so that all they do is seen soon.</summary>
sealed class OfficeHabits : OfficeDay
{
    public override void Before(int picture)
    {
        base.Before(picture);
        Time.Speed = 1;
        if (picture > 0)
            return;
        var (staff, free) = (new Queue<OfficeCharacter>(Staff!.OfficeCharacters.Where(one => one != Staff.Chief)), Places!);
        foreach (var (type, action) in new[]
        {
            (OfficeObjectType.RestArea, OfficeAction.Rest), (OfficeObjectType.Vending, OfficeAction.Vending),
            (OfficeObjectType.SpecialPoint, OfficeAction.Special), (OfficeObjectType.Door, OfficeAction.ToHome),
        })
            foreach (var spot in free[type])
                if (staff.TryDequeue(out var one))
                    one.Begin(action, spot);
        while (staff.TryDequeue(out var one))
            one.Begin(OfficeAction.Doze);
    }
}
