namespace LocalServer.State;

/// <summary>The tables. Times are Unix seconds; secrets stand as digests only.</summary>
static class Schema
{
    /// <summary>
    /// What makes the newest form of a database out of any earlier one: each step once, in order. A database knows how many it has had.
    /// Steps that were released never change; the first one also takes up databases from before they were counted.
    /// </summary>
    public static readonly string[] Steps =
    [
        First, PasswordsOfIdentities, OccasionsOfMail, Slots, MailOnShow, Receipts, DigestsOfCodes, NamesOfMail, OrderOfBackups, NoMissions,
        FewLogins, SpellingsOfIdentities, HandedPasswords, RoundsOfCodes,
    ];

    /// <summary>On a server for several installations, whoever signs in by a name shows that it is his.</summary>
    const string PasswordsOfIdentities = "ALTER TABLE identities ADD COLUMN password TEXT NOT NULL DEFAULT ''";

    /// <summary>What the server writes by itself comes once for each occasion.</summary>
    const string OccasionsOfMail = "ALTER TABLE mail ADD COLUMN occasion TEXT; CREATE UNIQUE INDEX mail_occasion ON mail (user, occasion)";

    /// <summary>Saves that developers have put aside.</summary>
    const string Slots = "CREATE TABLE slots (number INTEGER PRIMARY KEY, made INTEGER NOT NULL, md5 TEXT NOT NULL, title TEXT NOT NULL, data TEXT NOT NULL)";

    /// <summary>What a company has seen in its mailbox it may take, even if it runs out meanwhile.</summary>
    const string MailOnShow = "ALTER TABLE mail ADD COLUMN listed INTEGER NOT NULL DEFAULT 0";

    /// <summary>Each day, week or month of a repeated mission is paid once, whenever its receipt arrives.</summary>
    const string Receipts = """
        CREATE TABLE receipts (
            member TEXT NOT NULL REFERENCES members ON DELETE CASCADE, app INTEGER NOT NULL, type INTEGER NOT NULL, id INTEGER NOT NULL,
            deadline INTEGER NOT NULL, received INTEGER NOT NULL,
            PRIMARY KEY (member, app, type, id, deadline)
        ) WITHOUT ROWID;
        INSERT INTO receipts SELECT member, app, type, id, deadline, received FROM missions WHERE received > 0;
        DELETE FROM missions WHERE received > 0;
        """;

    /// <summary>
    /// Moves that are under way go on by the codes that the games know. Of a deleted company only the number stays, and nobody needs a sign-in
    /// without a company.
    /// </summary>
    const string DigestsOfCodes = $"""
        UPDATE transfers SET code = {DigestCode}(code, user);
        UPDATE passwords SET transfer = {DigestCode}(transfer, user) WHERE transfer <> '';
        UPDATE users SET made = 0, logins = 0, last_login = 0, polls = 0 WHERE deletion = 'done';
        DELETE FROM identities WHERE user IS NULL;
        """;

    /// <summary>The function that <see cref="Database"/> lends to the steps: <see cref="Secrets.DigestCode"/>.</summary>
    public const string DigestCode = "digest_code";

    /// <summary>
    /// Games note by its occasion what they have been paid, and it must mean the same in any other memory. Numbers begin anew in each, so that
    /// mail from an operator has a random one.
    /// </summary>
    const string NamesOfMail = "UPDATE mail SET occasion = lower(hex(randomblob(16))) WHERE occasion IS NULL";

    /// <summary>
    /// The run of the game that has sent a backup, and which one of that run it was. From here on passwords may also stand as plain digests,
    /// at which earlier servers would fail with every login.
    /// </summary>
    const string OrderOfBackups = """
        ALTER TABLE backups ADD COLUMN run TEXT NOT NULL DEFAULT '';
        ALTER TABLE backups ADD COLUMN number INTEGER NOT NULL DEFAULT 0;
        """;

    /// <summary>What is paid for them are receipts. Nobody asks which ones this game's players have cleared.</summary>
    const string NoMissions = "DROP TABLE missions";

    /// <summary>
    /// What belongs to a company is found without reading what belongs to all others. Of the logins that companies have gathered, only the newest
    /// stay: copied there and back, since deleting the others one by one takes ten times as long.
    /// </summary>
    const string FewLogins = """
        CREATE TABLE kept AS SELECT digest, user, password, made
            FROM (SELECT *, ROW_NUMBER() OVER (PARTITION BY user ORDER BY made DESC) AS place FROM tokens) WHERE place <= 10 ORDER BY digest;
        DELETE FROM tokens;
        INSERT INTO tokens (digest, user, password, made) SELECT digest, user, password, made FROM kept;
        DROP TABLE kept;
        CREATE INDEX tokens_user ON tokens (user, made);

        CREATE TABLE kept AS SELECT digest, member, made
            FROM (SELECT *, ROW_NUMBER() OVER (PARTITION BY member ORDER BY made DESC) AS place FROM member_tokens) WHERE place <= 10 ORDER BY digest;
        DELETE FROM member_tokens;
        INSERT INTO member_tokens (digest, member, made) SELECT digest, member, made FROM kept;
        DROP TABLE kept;
        CREATE INDEX member_tokens_member ON member_tokens (member, made);

        CREATE INDEX identities_user ON identities (user);
        """;

    /// <summary>
    /// Whoever signed in as "Anna" may come back as "anna". Two companies whose names differ in nothing else both keep theirs; a name without a
    /// company could only stand in another's way.
    /// </summary>
    const string SpellingsOfIdentities = $"""
        DELETE FROM identities WHERE user IS NULL;
        ALTER TABLE identities ADD COLUMN spelling TEXT NOT NULL DEFAULT '';
        UPDATE identities SET spelling = {PlainSpelling}(name);
        CREATE INDEX identities_spelling ON identities (provider, spelling);
        """;

    /// <summary>Another function that <see cref="Database"/> lends to the steps: <see cref="Spelling.Plain"/>.</summary>
    public const string PlainSpelling = "plain_spelling";

    /// <summary>
    /// Several people may have the same name, each with a password from the server. Those that people chose themselves end here: the operator gives
    /// them new ones, for which they need a company. Signing in takes no longer when thousands do.
    /// </summary>
    const string HandedPasswords = """
        CREATE TABLE people (
            id INTEGER PRIMARY KEY AUTOINCREMENT, provider TEXT NOT NULL, name TEXT NOT NULL, user TEXT REFERENCES users,
            may_move INTEGER NOT NULL DEFAULT 0, password TEXT NOT NULL DEFAULT '', spelling TEXT NOT NULL
        );
        INSERT INTO people SELECT id, provider, name, user, may_move, '', spelling FROM identities WHERE user IS NOT NULL;
        DELETE FROM sign_ins; -- they last a day at most, and would end one by one with their identities
        DROP TABLE identities;
        ALTER TABLE people RENAME TO identities;
        CREATE INDEX identities_user ON identities (user);
        CREATE INDEX identities_spelling ON identities (provider, spelling, password);
        CREATE INDEX sign_ins_identity ON sign_ins (identity);
        CREATE INDEX sign_ins_made ON sign_ins (made);
        CREATE INDEX sign_ins_challenge ON sign_ins (challenge);
        """;

    /// <summary>
    /// New codes are quicker to check than those that earlier servers have stored. From here on the linkage's passwords may also stand as plain
    /// digests, at which those servers would fail.
    /// </summary>
    const string RoundsOfCodes = "ALTER TABLE transfers ADD COLUMN rounds INTEGER NOT NULL DEFAULT 10000";

    const string First = """
        CREATE TABLE IF NOT EXISTS settings (name TEXT PRIMARY KEY, value TEXT NOT NULL) WITHOUT ROWID;

        CREATE TABLE IF NOT EXISTS users (
            id TEXT PRIMARY KEY, name TEXT NOT NULL, summary TEXT NOT NULL DEFAULT '', made INTEGER NOT NULL,
            logins INTEGER NOT NULL DEFAULT 0, last_login INTEGER NOT NULL DEFAULT 0,
            deletion TEXT NOT NULL DEFAULT '' CHECK (deletion IN ('', 'asked', 'done')), polls INTEGER NOT NULL DEFAULT 0
        ) WITHOUT ROWID;

        -- An account that moves has two passwords until the move is complete or given up.
        CREATE TABLE IF NOT EXISTS passwords (
            id INTEGER PRIMARY KEY, user TEXT NOT NULL REFERENCES users, digest TEXT NOT NULL, transfer TEXT NOT NULL DEFAULT '',
            has_moved INTEGER NOT NULL DEFAULT 0
        );
        CREATE INDEX IF NOT EXISTS passwords_user ON passwords (user);

        -- A login ends with the password that it was made with.
        CREATE TABLE IF NOT EXISTS tokens (
            digest TEXT PRIMARY KEY, user TEXT NOT NULL, password INTEGER NOT NULL REFERENCES passwords ON DELETE CASCADE, made INTEGER NOT NULL
        ) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS tokens_password ON tokens (password);

        CREATE TABLE IF NOT EXISTS mail (
            id INTEGER PRIMARY KEY AUTOINCREMENT, user TEXT NOT NULL REFERENCES users, granted INTEGER NOT NULL, expires INTEGER NOT NULL,
            in_bulk INTEGER NOT NULL, items TEXT NOT NULL, texts TEXT NOT NULL, received INTEGER NOT NULL DEFAULT 0
        );
        CREATE INDEX IF NOT EXISTS mail_user ON mail (user);

        CREATE TABLE IF NOT EXISTS backups (
            id INTEGER PRIMARY KEY AUTOINCREMENT, user TEXT NOT NULL REFERENCES users, made INTEGER NOT NULL, md5 TEXT NOT NULL, data TEXT NOT NULL
        );
        CREATE INDEX IF NOT EXISTS backups_user ON backups (user);

        CREATE TABLE IF NOT EXISTS transfers (
            code TEXT PRIMARY KEY, user TEXT NOT NULL REFERENCES users, made INTEGER NOT NULL,
            state TEXT NOT NULL CHECK (state IN ('new', 'valid', 'taken', 'complete', 'cancelled'))
        ) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS transfers_user ON transfers (user);

        -- Made-up people of the sign-in page. may_move: the player agreed that another company takes this sign-in over.
        CREATE TABLE IF NOT EXISTS identities (
            id INTEGER PRIMARY KEY AUTOINCREMENT, provider TEXT NOT NULL, name TEXT NOT NULL, user TEXT REFERENCES users,
            may_move INTEGER NOT NULL DEFAULT 0,
            UNIQUE (provider, name)
        );
        CREATE TABLE IF NOT EXISTS sign_ins (
            digest TEXT PRIMARY KEY, identity INTEGER NOT NULL REFERENCES identities ON DELETE CASCADE, made INTEGER NOT NULL,
            challenge TEXT NOT NULL, is_code INTEGER NOT NULL
        ) WITHOUT ROWID;

        CREATE TABLE IF NOT EXISTS members (id TEXT PRIMARY KEY, name TEXT NOT NULL, digest TEXT NOT NULL) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS member_tokens (digest TEXT PRIMARY KEY, member TEXT NOT NULL REFERENCES members ON DELETE CASCADE,
            made INTEGER NOT NULL) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS links (
            member TEXT NOT NULL REFERENCES members ON DELETE CASCADE, app INTEGER NOT NULL, partner TEXT NOT NULL, status TEXT NOT NULL,
            since INTEGER NOT NULL,
            PRIMARY KEY (member, app)
        ) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS missions (
            member TEXT NOT NULL REFERENCES members ON DELETE CASCADE, app INTEGER NOT NULL, type INTEGER NOT NULL, id INTEGER NOT NULL,
            deadline INTEGER NOT NULL DEFAULT 0, cleared INTEGER NOT NULL DEFAULT 0, received INTEGER NOT NULL DEFAULT 0,
            PRIMARY KEY (member, app, type, id)
        ) WITHOUT ROWID;
        """;
}
