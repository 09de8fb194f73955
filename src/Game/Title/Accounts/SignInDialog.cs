using Q8206.Network;

namespace Q8206.Util;

/// <summary>A dialog from which the player signs in outside the game. It receives the answer only while it is open.</summary>
abstract class SignInDialog(Node card) : DialogBase(card)
{
    protected override void OnEnable()
    {
        base.OnEnable();
        Director.I.Scheme.OnDeepLinkEvent += OnDeepLink;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (!Director.IsNull)
            Director.I.Scheme.OnDeepLinkEvent -= OnDeepLink;
    }

    void OnDeepLink(SchemeManager.HostType host, IReadOnlyDictionary<string, string> queries)
    {
        if (host == SchemeManager.HostType.OAuth2 && OAuth2RestClient.CodeOf(queries) is { } code)
            OnSignIn(code);
    }

    /// <param name="code">Proves to the server that the player has signed in.</param>
    protected abstract void OnSignIn(string code);
}

/// <summary>How to receive a company: through the sign-in that it is linked to, or by id and code.</summary>
sealed class TransferSelectReceiveDialog : SignInDialog
{
    /// <summary>The code of the player's sign-in; null if he has not signed in.</summary>
    public string? SignInCode { get; private set; }

    /// <summary>Whether the player wants to enter an id and a code.</summary>
    public bool HasPinNumber { get; private set; }

    public TransferSelectReceiveDialog()
        : base(new HostCard(new(40, 380, 600, 800), ScriptLocalization.Common.TransferData_8, Host.Post, ScriptLocalization.Common.ModelChange_5))
    {
        AddSignIn(70, ScriptLocalization.Common.TransferData_19, OAuth2AccountType.Google);
        AddSignIn(176, ScriptLocalization.Common.TransferData_20, OAuth2AccountType.Apple);
        Card.Add(new SignInButton(44, 282, ScriptLocalization.Common.TransferData_21, icon: "key") { Name = "PinNumberButton" }).SetClick(() =>
        {
            HasPinNumber = true;
            CloseDialog();
        });
    }

    void AddSignIn(float top, string text, OAuth2AccountType type) =>
        Card.Add(new SignInButton(44, top, text, type) { Name = $"{type}Button" }).SetClick(() => OAuth2RestClient.Authorize(type));

    protected override void OnSignIn(string code)
    {
        SignInCode = code;
        CloseDialog();
    }
}
