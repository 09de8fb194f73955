using Q8206.World.Data;

namespace Q8206.World.Sugoroku.UI;

/// <summary>Shows something of a trip, and is updated after changes. Many things can change at once, but it is updated only once a frame.</summary>
public abstract class TripView(DataBase trip) : Node
{
    bool _isStale;

    protected abstract void ShowChanges();

    protected override void OnEnable()
    {
        trip.Changed += Stale;
        Stale();
    }

    protected override void OnDisable() => trip.Changed -= Stale;

    void Stale() => _isStale = true;

    protected override void OnUpdate()
    {
        if (!_isStale)
            return;
        _isStale = false;
        ShowChanges();
    }
}
