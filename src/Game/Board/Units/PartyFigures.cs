namespace Q8206.World.Sugoroku.Unit;

/// <summary>The team as it walks through the picture of a place: its leader first, the others and whoever joined them in a row behind.</summary>
public sealed class PartyFigures(DataManager data) : Node
{
    /// <summary>Units a second, and between one and the next.</summary>
    const float MovementSpeed_CharaUI = 500, Apart = Define.FollowerGenerationInterval;

    const float FootstepsFade = 0.5f;

    readonly List<SkeletonGraphicBase> _figures = [];

    /// <summary>Puts them in their row, seen from behind.</summary>
    /// <param name="at">Where the leader stands, y down; the others stand below him.</param>
    /// <param name="maxDisplayCharaNum">How many at most: first employees, then companions.</param>
    public void InstantiateUICharacters(Vector2 at, int maxDisplayCharaNum)
    {
        ReleaseUICharacters();
        var resource = DataStore.Resource;
        var looks = data.CharaList.Values.Select(chara => resource.GetWorldPerson(chara.ProfileMaster.AnimeName))
            .Concat(data.CompanionList.Values.Select(companion => resource.GetWorldCompanion(companion.Master.AnimeName)));
        foreach (var look in looks.Take(maxDisplayCharaNum))
        {
            var figure = Add(
                new SkeletonGraphicBase { Position = at + new Vector2(0, _figures.Count * Apart), Scale = new(CharacterManager.PersonHeight / 200) });
            figure.SetResource(look);
            figure.SetAnimeLoop(Define.AnimRunBack);
            if (_figures.Count >= data.CharaList.Count)
                figure.SkeletonGraphic.Fit(new(Apart)); // or the largest would hide the smallest
            _figures.Add(figure);
        }
    }

    /// <summary>They walk on until the leader is there.</summary>
    public async Task CharacterUIMovement(Vector2 to)
    {
        var sound = Director.I.Sound;
        float seconds = Vector2.Distance(_figures[0].Position, to) / MovementSpeed_CharaUI;
        sound.PlaySe(SeDefine.Footsteps, isLoop: true);
        Tween[] walks = [.. _figures.Select((figure, i) => Tween.Move(figure, to + new Vector2(0, i * Apart), seconds).Ease(Ease.Linear))];
        await walks[0].End;
        sound.FadeOutSe(SeDefine.Footsteps, FootstepsFade);
    }

    public void ReleaseUICharacters()
    {
        foreach (var figure in _figures)
            figure.Destroy();
        _figures.Clear();
    }
}
