namespace Q8206.World.Battle.UI;

/// <summary>What foes have dropped: it springs up, falls, and then the bag draws it in. It keeps the fight's time.</summary>
/// <param name="bag">Where it flies to, and what swells when it arrives.</param>
public sealed class DropTreasures(Node bag) : Node
{
    const float FreeDropTime = 1.5f, InitialVelocity = 180, Gravity = 225, MagnetismCoef = 75, MaxSpeed = 900, MoveEndThresholdDis = 20;
    const float Side = 56, Swelling = 0.1f, Settling = 0.2f;

    /// <summary>What is still in the air when a fight ends gets there while the title is shown.</summary>
    const float HurryTime = 0.7f;

    readonly List<Drop> _drops = [];
    Tween? _chest;

    public event Action? Arrived;

    Vector2 Target => bag.WorldPosition + bag.Size / 2;

    public void Launch(Vector2 from, MasterItemData item) => _drops.Add(new(
        Add(new Image { Picture = Director.I.Resource.GetItem(item.Icon), Size = new(Side), Pivot = new(0.5f), Position = from }),
        new(Chance.Range(-50f, 50f), -InitialVelocity * Chance.Range(0.8f, 1.2f))));

    protected override void OnFixedUpdate()
    {
        for (int i = _drops.Count - 1; i >= 0; i--)
            if (_drops[i].Move(Target, Time.FixedStep))
            {
                Arrive(_drops[i]);
                Director.I.Sound.StopSe(SeDefine.DropTreasure);
                Director.I.Sound.PlaySe(SeDefine.DropTreasure);
            }
    }

    /// <summary>Nothing is left behind. It arrives without a sound, since the fanfare is on.</summary>
    public void Hurry()
    {
        foreach (var drop in _drops.ToArray())
        {
            _drops.Remove(drop);
            Tween.Move(drop.Icon, Target, HurryTime).Ease(Ease.InQuad).OnComplete(() => Arrive(drop));
        }
    }

    void Arrive(Drop drop)
    {
        _drops.Remove(drop);
        drop.Icon.Destroy();
        _chest?.Kill();
        _chest = Tween.Sequence(bag).Append(Tween.Scale(bag, 1.5f, Swelling).Ease(Ease.OutQuad))
            .Append(Tween.Scale(bag, 1, Settling).Ease(Ease.OutQuad)).OnKill(() => bag.Scale = Vector2.One);
        Arrived?.Invoke();
    }

    sealed class Drop(Image icon, Vector2 velocity)
    {
        float _elapsed;

        public Image Icon => icon;

        /// <summary>Answers whether it has arrived.</summary>
        public bool Move(Vector2 target, float delta)
        {
            if (_elapsed < FreeDropTime)
                velocity.Y += delta * Gravity; // for the last time in the step that begins to pull
            _elapsed += delta;
            float pull = _elapsed - FreeDropTime;
            if (pull < 0)
            {
                icon.Position += velocity * delta;
                return false;
            }
            var way = target - icon.Position;
            if (way.LengthSquared() > 0)
                velocity += Vector2.Normalize(way) * (pull * MagnetismCoef);
            if (velocity.Length() > MaxSpeed)
                velocity = Vector2.Normalize(velocity) * MaxSpeed;
            icon.Position += velocity * delta;
            return Vector2.Distance(icon.Position, target) <= MoveEndThresholdDis;
        }
    }
}
