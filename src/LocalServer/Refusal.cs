namespace LocalServer;

/// <summary>Why a request was turned down. The games show a text of their own for most of these numbers.</summary>
enum Fault
{
    DiskIsFull = 10005, TooManyGuesses = 10007,
    Malformed = 40001, WrongPassword = 40008, HasMoved = 40009,
    WrongTransferCode = 40012, TransferExpired = 40013, TooManyNewcomers = 40014, BackupDamaged = 40015, TooLarge = 40016,
    IdentityTaken = 40017, ProviderLinked = 40018, OwnNumber = 40030, AlreadyAsked = 40033, AlreadyLinked = 40035,
    NameRefused = 40040, MailExpired = 40041, Deleted = 40044,
    NotAllowed = 40100,
    UnknownUser = 40400, NoBackup = 40401, UnknownMail = 40402, UnknownTransfer = 40403, UnknownLink = 40404, TransferComplete = 40406,
    UnknownMember = 40409, UnknownPartner = 40411, NoRequest = 40416, NotLinked = 40417, UnknownMission = 40418, MissionNotCleared = 40419,
    UnknownApp = 40421, UnknownPath = 40499,
}

/// <summary>Turns a request down and undoes all that it has changed.</summary>
sealed class Refusal(Fault fault) : Exception(fault.ToString())
{
    public Fault Fault => fault;
    /// <summary>The first three digits of every fault that only a server can have are its HTTP status.</summary>
    public int Status => (int)fault < 40000 ? 400 : (int)fault / 100;
}
