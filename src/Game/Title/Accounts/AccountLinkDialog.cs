/*
 * Keeps the links in a dictionary by account type, and sets the buttons and the card's words from
 * it after each change. A click on a linked button removes the link through Unlink; on an unlinked
 * one it starts the sign-in, whose code arrives in OnSignIn. UserLickAccount then looks up who
 * holds that account, lets MayMove ask and remove an older link if there is one, and only then
 * links the account to this company.
 */
using Q8206.Network;

namespace Q8206.Util;

using Texts = ScriptLocalization.Common;

/// <summary>Links the company to an outside account, through which any device can receive it, and shows and removes such links.</summary>
sealed class AccountLinkDialog : SignInDialog
{
    /// <summary>
    /// The index here ties a button to its type and to its offer in UpdateLinkButton, so both lists
    /// must keep the same order and length.
    /// </summary>
    static readonly OAuth2AccountType[] Types = [OAuth2AccountType.Google, OAuth2AccountType.Apple];

    readonly HostCard _card;
    readonly Dictionary<OAuth2AccountType, OAuthStatusData> _links;
    readonly SignInButton[] _buttons;

    /// <param name="links">Those that the server knows.</param>
    public AccountLinkDialog(IEnumerable<OAuthStatusData> links) : base(new HostCard(new(40, 380, 600, 790), Texts.Menu_AccountLink, Host.Cable, ""))
    {
        _card = (HostCard)Card;
        // DistinctBy keeps the first link of each type; a second one would make ToDictionary
        // throw.
        _links = links.DistinctBy(link => link.Type).ToDictionary(link => link.Type);
        if (Settings.Current.IsAlone)
            Card.Write(ScreenWord.Title.LinkStaysHere, new SKRect(20, 58, 540, 126), Lettering.Body with { Size = 22, Align = Align.Centre });
        else
            Card.Write(Texts.Menu_AccountLinkSubTitle, new SKRect(20, 62, 540, 110),
                Lettering.Body with { Size = 25, Align = Align.Centre, Wraps = false });
        _buttons = new SignInButton[Types.Length];
        foreach (var (i, type) in Types.Index())
        {
            _buttons[i] = Card.Add(new SignInButton(44, 136 + i * 124, "", type) { Name = $"{type}Button" });
            _buttons[i].SetClick(() =>
            {
                // Looked up at the time of the click, so one handler serves both states of the
                // button.
                if (_links.TryGetValue(type, out var link))
                    Unlink(link).Forget();
                else
                    OAuth2RestClient.Authorize(type).Forget();
            });
        }
        UpdateLinkButton();
    }

    void UpdateLinkButton()
    {
        string[] offers = [Texts.Menu_AccountLinkGoogle, Texts.Menu_AccountLinkApple];
        foreach (var (i, type) in Types.Index())
        {
            bool isLinked = _links.ContainsKey(type);
            _buttons[i].IsLinked = isLinked;
            _buttons[i].SetText(isLinked ? Texts.Menu_AccountLinked : offers[i]);
        }
        _card.Words = _links.Count > 0 ? Texts.Menu_AccountLinkText01 : Texts.Menu_AccountLinkText00;
    }

    async Task Unlink(OAuthStatusData link)
    {
        var result = await OAuth2RestClient.UnlinkByName(link.Name, Failure.Told);
        // A failed request leaves the link shown; once the dialog has gone there is nothing to
        // redraw.
        if (!result.IsSuccess || IsGone)
            return;
        _links.Remove(link.Type);
        UpdateLinkButton();
        SignIn.Note(Texts.TransferData_4);
    }

    protected override void OnSignIn(string code) => UserLickAccount(code).Forget();

    async Task UserLickAccount(string code)
    {
        using var overlay = new LoadingHold();
        if (await SignIn.Find(code) is not { } owner)
            return;
        bool isTaken = owner.Id != "";
        // The older link has to go first; a refusal or a failed removal ends here with nothing
        // linked.
        if (isTaken && !await MayMove(owner, overlay))
            return;
        var result = await OAuth2RestClient.UserLickAccount(Failure.Told);
        if (result.IsSuccess)
            UserRestClient.KeepCopy(); // the server needs a copy of the save that another device can receive
        if (result.ResultData is { } link && !IsGone)
        {
            _links[link.Type] = link;
            UpdateLinkButton();
            SignIn.Note(Texts.TransferData_5);
        }
        else if (!result.IsEnded && !isTaken)
            await SignIn.Forget();
    }

    async Task<bool> MayMove(ExternalUserData owner, LoadingHold overlay)
    {
        var question = new AccountOverwrideDialog(owner, isLinking: true);
        // The loading overlay makes way for the question and returns for the request; after a no
        // it stays hidden until the caller disposes of it.
        overlay.Hide();
        await Director.I.Dialog.ShowDialog(question, this);
        if (question.IsOk)
        {
            overlay.Show();
            return (await OAuth2RestClient.UnlinkById(owner.Id, Failure.Told)).IsSuccess;
        }
        SignIn.Note(Texts.TransferData_6);
        return false;
    }
}
