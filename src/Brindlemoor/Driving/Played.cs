/*
 * Carries out what a script asks of the running game, by way of Director.I, DataStore and
 * RestClient. IsIn, Stored and HasMusic only look, while Open, Store, Serve and HasServer change
 * the game. Unknown scenes, services and answers end in a ScriptException, which Run.Play reports
 * with the line of the script.
 */
using System.Text.Json;
using Q8206;
using Q8206.Network;
using Q8206.Shop;

namespace Brindlemoor.Driving;

/// <summary>The game as scripts see it.</summary>
sealed class Played(OwnServer? server) : IPlayed
{
    public string Scene => !Director.IsNull ? Director.I.Scene.CurrentScene.ToString() : "nothing yet";

    /// <summary>
    /// The name alone is not enough: during a scene change, a fade, a loading dialog or a cover the
    /// answer stays false.
    /// </summary>
    public bool IsIn(string scene) => Scene == scene && Director.I is { Scene.IsSceneChange: false } director
        && !director.Fade.IsFadeOut() && !director.Dialog.IsActiveLoadingDialog() && !Engine.Current.Pointers.Cover.IsOn;

    public void Open(string scene) => Director.I.Scene.ChangeScene(
        Enum.TryParse<SceneName>(scene, out var name) ? name : throw new ScriptException($"there is no scene '{scene}'"), saveFlag: true);

    /// <summary>A stored value as text; nothing stands for a value that is not there.</summary>
    public string Stored(string file, string key)
    {
        // The default element has the kind Undefined, so a missing value becomes "", just as a
        // stored empty text does.
        var value = DataStore.LoadData<JsonElement>(Script.Unquote(file), Script.Unquote(key), default);
        return value.ValueKind switch
        {
            JsonValueKind.Undefined => "",
            JsonValueKind.String => value.GetString()!,
            _ => value.GetRawText(),
        };
    }

    public void Store(string file, string key, string value)
    {
        using var json = JsonDocument.Parse(value); // a text keeps its quotes
        // The clone outlives the document, which is disposed when this method returns.
        DataStore.SaveData(Script.Unquote(file), Script.Unquote(key), json.RootElement.Clone());
    }

    public string Operate(string[] words)
    {
        if (server is null)
            throw new ScriptException("this game plays on a server that has operators of its own");
        try
        {
            return server.Operate(words);
        }
        catch (ArgumentException error)
        {
            // Run.Play catches only ScriptException, so the server's complaint is passed on as
            // one.
            throw new ScriptException(error.Message);
        }
    }

    public void Serve(string service, string answer)
    {
        switch (service)
        {
            case "store" when Director.I.Services.Store is PracticeStore store: store.Answer = Answer<PurchaseState>(); break;
            case "offers" when Director.I.Services.Offerwall is PracticeOffers offers: offers.IsSilent = answer == "silent"; break;
            case "films" when Director.I.Services.FirstAdNetwork is FilmClub films: films.Answer = Answer<RewardedAdStatus>(); break;
            default: throw new ScriptException($"there is no service '{service}' to play with");
        }

        // Null stands for silence; other answers must name a value of T, which the assigned
        // property decides.
        T? Answer<T>() where T : struct, Enum => answer == "silent" ? null : Enum.TryParse(answer, out T known) ? known
            : throw new ScriptException($"the {service} can be silent or answer {string.Join(", ", Enum.GetNames<T>())}");
    }

    public bool HasMusic => !Director.I.Sound.IsBgmSilent
        && Director.I.Sound.BgmSoundPlayers.Any(static player => player is { IsPlaying: true, IsPause: false } && player.GetVolume() > 0);

    /// <summary>
    /// Taken when this object is built, so that HasServer = true can bring back the transport after
    /// a DeadLine.
    /// </summary>
    readonly ITransport _line = RestClient.Transport;

    public bool HasServer { set => RestClient.Transport = value ? _line : new DeadLine(); }

    sealed class DeadLine : ITransport
    {
        /// <summary>
        /// Completes at once with an empty reply, so no request is left waiting.
        /// </summary>
        public Task<WebReply> Send(WebRequest request) => Task.FromResult(default(WebReply));
    }
}
