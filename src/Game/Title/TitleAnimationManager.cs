namespace Q8206.Title;

/// <summary>
/// What the title shows behind its buttons: the landscape of a time of day, which changes with each visit, the logo,
/// employees on their way to the left, enemies who follow them, and once in a long while a dragon.
/// </summary>
public sealed class TitleAnimationManager : Node
{
    /// <summary>How far beyond the edges people come and go.</summary>
    const float AppearPositionMargin = 70;

    /// <summary>The landscape's height, and where its road and its sky lie on a window of the usual shape.</summary>
    const float LandHeight = 1386, Road = 820, Sky = 132;

    const float Gap = 80, EnemyGap = 100;

    /// <summary>Scissor Wyvern.</summary>
    const string DragonName = "BattleEnemy0023";

    /// <summary>The first group that walks by. Later groups are chosen at random.</summary>
    static readonly int[] FirstGroup = [1, 2, 3, 4, 5, 6, 7, 8, 10, 9];

    /// <summary>Two of each race: the third is somebody whom the player should meet first in a fight.</summary>
    static readonly int[] TitleEnemies = [1, 2, 4, 5, 7, 8, 10, 11, 13, 14, 16, 17, 19, 20, 22, 23];

    readonly TitleLight _light;
    readonly Drawn _ground;
    readonly TitleLandscape _landscape;
    readonly Node _scrollRoot, _characterRoot, _enemyRoot;
    readonly TitleDragon _dragon;
    readonly Node _logoRoot;
    readonly TitleLogoAnimation _logo;
    readonly List<TitleCharacter> _titleCharacters = [], _appearCharacters = [];
    readonly List<TitleEnemy> _appearEnemies = [];
    readonly List<MasterEnemyData> _titleEnemies = [], _currentTitleEnemies = [];

    public TitleType BackPattern { get; }

    public float LogoOpacity { get => _logoRoot.Opacity; set => _logoRoot.Opacity = value; }

    public TitleAnimationManager()
    {
        Fill();
        BackPattern = DataStore.User.GetTitleType();
        // Not written at once, but with the next change. If the title is only looked at, nothing must be stored: the company may be played on another
        // computer.
        DataStore.SaveData(Define.SaveFileName.UserFile, Define.KeyName(UserDataKind.TitleType),
            Enum.IsDefined(BackPattern + 1) ? BackPattern + 1 : TitleType.Noon, isSync: false);
        _light = TitleLight.Of(BackPattern);

        Add(new Drawn((sketch, box) => sketch.Box(box, 0, Palette.White)) { Colour = _light.Sky }).Fill();
        _ground = Add(new Drawn((sketch, box) => sketch.Box(box, 0, Palette.White)) { Colour = _light.Ground });
        _landscape = Add(new TitleLandscape(BackPattern, _light.Start));
        _scrollRoot = Add(new Node { Name = "Road" });
        _dragon = _scrollRoot.Add(new TitleDragon { Speed = 1, IsActive = false, Y = Sky - Road });
        _enemyRoot = _scrollRoot.Add(new Node { Name = "Enemies" });
        _characterRoot = _scrollRoot.Add(new Node { Name = "Characters" });
        _logoRoot = Add(new Node());
        _logoRoot.Fill();
        _logo = _logoRoot.Add(new TitleLogoAnimation { Colour = _light.Logo });
    }

    float Edge => Width / 2 + AppearPositionMargin;

    /// <summary>Puts the landscape in the middle. In a taller window it starts at the upper edge, and there is more ground below it.</summary>
    protected override void OnArrange()
    {
        float top = Math.Min(0, (Height - LandHeight) / 2);
        _landscape.Bounds = new(0, top, Width, top + LandHeight);
        _ground.Bounds = new(0, top + LandHeight - 1, Width, Height);
        _scrollRoot.Position = new(Width / 2, top - TitleLandscape.Top + Road);
    }

    protected override void OnUpdate()
    {
        for (int i = _appearCharacters.Count - 1; i >= 0; i--)
        {
            var character = _appearCharacters[i];
            character.MoveX();
            if (!character.HasLeft(Edge))
                continue;
            character.IsActive = false;
            _appearCharacters.RemoveAt(i);
        }
        for (int i = _appearEnemies.Count - 1; i >= 0; i--)
        {
            var enemy = _appearEnemies[i];
            enemy.MoveX();
            if (!enemy.HasLeft(Edge))
                continue;
            enemy.Destroy();
            _appearEnemies.RemoveAt(i);
        }
        if (!_dragon.IsActive)
            return;
        _dragon.MoveX();
        _dragon.IsActive = !_dragon.HasLeft(Edge);
    }

    /// <summary>Loads all figures, and starts the first group.</summary>
    public async Task Init()
    {
        DataStore.Character.RegisterCharacterMaster();
        DataStore.Character.RegisterCharacterProfileMaster();
        DataStore.Enemy.RegisterEnemyMaster();
        await Director.I.Resource.StartLoadAll().WaitAsync(Gone);
        CreateCharacter();
        LoadEnemy();
        await Director.I.Resource.StartLoadAll().WaitAsync(Gone);
        Run(AppearCharacter());
        Run(AppearEnemy());
        Run(AppearDragon());
    }

    void CreateCharacter()
    {
        var speeds = DataStore.Character.GetCharacterMaster().DistinctBy(row => row.Id).ToDictionary(row => row.Id, row => row.BaseMoveSpeed);
        foreach (var profile in DataStore.Character.GetCharacterProfileMaster().DistinctBy(row => row.Id))
        {
            if (!speeds.TryGetValue(profile.Id, out float speed))
                continue;
            var character = _characterRoot.Add(new TitleCharacter(profile.Id) { Speed = speed, IsActive = false });
            _titleCharacters.Add(character);
            Dress(character, profile.AnimeName).Forget();
        }
    }

    async Task Dress(TitleCharacter character, string figure)
    {
        await Director.I.Resource.RegisterListWorldPerson(figure);
        character.SetAnime(Director.I.Resource.GetWorldPerson(figure), _light.Character);
    }

    void LoadEnemy()
    {
        foreach (var enemy in DataStore.Enemy.GetEnemyMaster())
        {
            if (!_light.Enemies.Contains(enemy.EnemyType) || !TitleEnemies.Contains(enemy.Id))
                continue;
            Director.I.Resource.RegisterListBattleEnemy(enemy.SkeletonName);
            _titleEnemies.Add(enemy);
        }
        SetCurrentEnemies();
        Director.I.Resource.RegisterListBattleEnemy(DragonName);
    }

    public void ChangeTitleLogo() => _logo.ChangeTitleLogo();

    /// <inheritdoc cref="TitleLogoAnimation.StartAnimation"/>
    public Task StartTitleLogo() => _logo.StartAnimation();
    public void FinishTitleLogo() => _logo.FinishAnimation();

    IEnumerator<Wait> AppearCharacter()
    {
        Appear(FirstGroup);
        yield return Wait.Seconds(5);
        for (; ; )
        {
            yield return Wait.Seconds(5 + Chance.Range(0f, 3));
            List<int> free = [.. _titleCharacters.Where(character => !character.IsActive).Select(character => character.CharacterId)], group = [];
            for (int count = 1 + Chance.Range(0, 5); count > 0 && free.Count > 0; count--)
                group.Add(TakeAny(free));
            Appear(group);
        }
    }

    void Appear(IEnumerable<int> ids)
    {
        foreach (var (rank, character) in ids.Select(id => _titleCharacters.Find(one => one.CharacterId == id)).OfType<TitleCharacter>().Index())
        {
            character.Enter(Edge + rank * Gap, _landscape.Step, rank);
            _appearCharacters.Add(character);
        }
    }

    static T TakeAny<T>(List<T> list)
    {
        int index = Chance.Range(0, list.Count);
        var taken = list[index];
        list.RemoveAt(index);
        return taken;
    }

    IEnumerator<Wait> AppearEnemy()
    {
        for (; ; )
        {
            yield return Wait.Seconds(6 + Chance.Range(0f, 3));
            // Every enemy appears once before any of them appears again. A group may be smaller when only a few are left.
            int count = 1 + Chance.Range(0, 2);
            for (int rank = 0; rank < count && !SetCurrentEnemies() && _currentTitleEnemies.Count > 0; rank++)
                Appear(TakeAny(_currentTitleEnemies), rank);
            SetCurrentEnemies();
        }
    }

    /// <summary>When every enemy has appeared, all can appear again. True in this case.</summary>
    bool SetCurrentEnemies()
    {
        if (_currentTitleEnemies.Count > 0)
            return false;
        _currentTitleEnemies.AddRange(_titleEnemies);
        return true;
    }

    void Appear(MasterEnemyData row, int rank)
    {
        var enemy = _enemyRoot.Add(new TitleEnemy { Speed = row.BaseMoveSpeed });
        enemy.SetAnime(Director.I.Resource.GetBattleEnemy(row.SkeletonName), _light.Character);
        enemy.Enter(Edge + rank * EnemyGap, _landscape.Step, rank);
        _appearEnemies.Add(enemy);
    }

    IEnumerator<Wait> AppearDragon()
    {
        if (Chance.Range(0, 30) == 0)
            Fly();
        for (; ; )
        {
            yield return Wait.Seconds(50 + Chance.Range(0f, 10));
            Fly();
        }
    }

    void Fly()
    {
        if (_dragon.IsActive)
            return;
        _dragon.SetAnime(Director.I.Resource.GetBattleEnemy(DragonName), _light.Dragon);
        _dragon.Enter(Edge);
        _dragon.SkeletonGraphic.Fx = new(0, 153, 0, 0); // pale with distance
    }
}
