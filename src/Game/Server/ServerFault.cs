namespace Q8206.Network;

/// <summary>The server's error codes on which the game acts. All others are only shown.</summary>
static class ServerFault
{
    public const int WrongPassword = 40008, HasMoved = 40009, Deleted = 40044, NotLoggedIn = 40100,
        UnknownUser = 40400, NoBackup = 40401, UnknownTransfer = 40403, TransferComplete = 40406, UnknownMember = 40409, UnknownPath = 40499;
}
