/*
 * Lays out one card with one figure for each entry of Places, and fills the figures with the clips
 * of the current employee. Places and _figures have the same length and order, and
 * UpdateCharacterAnimation relies on that when it pairs them. OnStart loads the table of
 * animations, groups it by employee and shows the first one. A tap moves _currentCharacterId on
 * and runs the update again, which may happen while an earlier update still waits for its files.
 */
using Q8206.OfficeTop;
using Stage.Skeletons;

namespace Q8206.DebugUtil;

/// <summary>Shows all office animations of one employee side by side. A tap changes to the next employee.</summary>
public sealed class OfficeTestManager : Node
{
    /// <summary>
    /// An animation and where it is played. The chief has a desk of his own: IsChief tells whether a place is only for him or only for the others.
    /// </summary>
    public readonly record struct Place(OfficeAnimation Animation, OfficePattern Pattern, int Number, bool? IsChief = null)
    {
        /// <summary>
        /// Null suits everybody. Otherwise the flag must equal the test for the chief: a place with
        /// false is refused for him, since false == true does not hold, and accepted for the
        /// others.
        /// </summary>
        public bool IsFor(int characterId) => IsChief is null || IsChief == (characterId == Define.SectionChiefCharacterId);
    }

    /// <summary>
    /// Places has 37 entries (2 + 6 + 3 + 18 + 6 + 1 + 1), so six across make seven rows, the last
    /// with a single card.
    /// </summary>
    const int Across = 6;
    static readonly Vector2 Card = new(96, 134);

    /// <summary>
    /// Both arrays must stand above Places: static initialisers run in the order of the text, and
    /// Places would otherwise find null here.
    /// </summary>
    static readonly OfficePattern[] Anywhere = [OfficePattern.Common], Rooms = [OfficePattern.Cheap, OfficePattern.Normal, OfficePattern.Gorgeous];

    public static IReadOnlyList<Place> Places { get; } =
    [
        .. Of(OfficeAnimation.Walk, Anywhere, 2),
        .. Of(OfficeAnimation.Working, Rooms, 2, isChief: false), .. Of(OfficeAnimation.Working, Rooms, 1, isChief: true),
        .. Of(OfficeAnimation.Sleep, Rooms, 6), .. Of(OfficeAnimation.Rest, [OfficePattern.Normal, OfficePattern.Gorgeous], 3),
        .. Of(OfficeAnimation.Vending, Anywhere, 1), .. Of(OfficeAnimation.Special, Anywhere, 1),
    ];

    /// <summary>
    /// Patterns form the outer loop and numbers, counted from 1, the inner one. Sleep with three
    /// rooms and six numbers gives 18 places, the first six of them in the cheap room. The figures
    /// on the screen follow this order.
    /// </summary>
    static IEnumerable<Place> Of(OfficeAnimation animation, OfficePattern[] patterns, int numbers, bool? isChief = null) =>
        from pattern in patterns
        from number in Enumerable.Range(1, numbers)
        select new Place(animation, pattern, number, isChief);

    readonly CommonButton _characterChangeButton;
    readonly SkeletonGraphic[] _figures;
    ILookup<int, MasterOfficeAnimationData> _officeAnimationMaster = null!;
    int _currentCharacterId = 1;

    public OfficeTestManager()
    {
        Fill();
        Add(new ScrollBackGround(Palette.Tint(Palette.Steel)));
        var middle = Add(new Node { Size = Canvas.Least, Anchor = new(.5f), Position = -Canvas.Least / 2 });
        _characterChangeButton = middle.Add(new LabelButton("") { Name = "Next", Bounds = new(20, 20, 612, 104) });
        _characterChangeButton.SetClick(() =>
        {
            // Ids are tried one by one, so a gap ends the round: with rows for 1, 2 and 4, the id
            // after 2 is 1.
            _currentCharacterId = After(_currentCharacterId, _officeAnimationMaster);
            this.Begin(UpdateCharacterAnimation, ScreenWord.Home.SomethingWrong);
        });
        _figures = [.. Places.Select((_, i) =>
        {
            // The steps are the card's size plus a gap: 96 + 8 = 104 across and 134 + 9 = 143
            // down. The card with index 36 has column 0 and row 6, thus x = 12 and y = 126 + 6 *
            // 143 = 984.
            var card = middle.Add(new Drawn(static (sketch, box) => sketch.Box(box, 8, Palette.Paper))
            {
                Size = Card, Position = new(12 + i % Across * 104, 126 + i / Across * 143),
            });
            return card.Add(new SkeletonGraphic());
        })];
    }

    protected override void OnStart() => this.Begin(async () =>
    {
        // The table is registered first, then loaded, and only then read.
        DataStore.Character.RegisterOfficeAnimationMaster();
        await Director.I.Resource.StartLoadAll().WaitAsync(Gone);
        // An employee has many rows, hence a lookup. It also gives an empty sequence for an
        // unknown id instead of throwing.
        _officeAnimationMaster = DataStore.Character.GetOfficeAnimationMaster().ToLookup(static row => row.Id);
        await UpdateCharacterAnimation();
        Director.I.Fade.FadeIn(FadeManager.FadeTime).Forget();
    }, ScreenWord.Home.SomethingWrong);

    /// <summary>The id of the employee who is shown next; after the last one it is the first again.</summary>
    public static int After(int characterId, ILookup<int, MasterOfficeAnimationData> rows) => rows.Contains(characterId + 1) ? characterId + 1 : 1;

    async Task UpdateCharacterAnimation()
    {
        // A copy, because a tap can change the field during the wait below.
        int id = _currentCharacterId;
        _characterChangeButton.Text = $"Character ID : {id}";
        var clips = OfficeClip.Register(id, _officeAnimationMaster[id]);
        await Director.I.Resource.StartLoadAll().WaitAsync(Gone);
        // If a tap came during the wait, a newer call fills the figures. For example, the call for
        // 3 leaves them alone once the field says 4.
        if (id != _currentCharacterId)
            return;
        foreach (var (place, figure) in Places.Zip(_figures))
        {
            // Data becomes null in two cases: the place is not meant for this employee, or his
            // clip is missing. Only the second is noted in the log. Setting null also takes away
            // the figure of the employee before him.
            figure.Data = place.IsFor(id) ? clips.GetValueOrDefault((place.Animation, place.Pattern, place.Number))?.Data : null;
            if (figure.Data is null && place.IsFor(id))
                Fault.Note($"データなし : OfficePerson{id:000} {string.Format(Define.AnimeName(place.Animation), (int)place.Pattern, place.Number)}");
            figure.Player?.Play("animation", loop: true);
            Fit(figure);
        }
    }

    /// <summary>Scales a figure to its place: with a desk it is wider than without.</summary>
    static void Fit(SkeletonGraphic figure)
    {
        const float most = .5f, margin = 8;
        figure.Step(0);
        // Without bounds there is nothing to measure, so scale and place stay as they are.
        if (figure.Skeleton is null || !figure.Skeleton.Bounds(out var low, out var high))
            return;
        var (from, to) = (figure.PlaceOf(low), figure.PlaceOf(high));
        // The card less its margin leaves 88 by 126. A figure of 220 by 200 gets the factors .4
        // and .63, and the smaller one, .4, fits both ways. One of 100 by 100 would get .88, but
        // is held at .5. Abs keeps the factors positive whichever way the corners lie.
        var room = (Card - new Vector2(margin)) / Vector2.Abs(to - from);
        figure.Scale = new(Math.Min(most, Math.Min(room.X, room.Y)));
        // Puts the middle of the bounds on the middle of the card. With bounds from (-110, 0) to
        // (110, -200) and the scale .4, the middle (0, -100) becomes (0, -40), and the position is
        // (48, 67) - (0, -40) = (48, 107).
        figure.Position = Card / 2 - (from + to) / 2 * figure.Scale;
    }
}
