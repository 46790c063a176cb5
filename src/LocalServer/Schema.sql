-- Whatever belongs to a user goes with him. Times are Unix seconds; secrets are stored as hashes only.

CREATE TABLE IF NOT EXISTS users (
    id TEXT PRIMARY KEY,
    name TEXT NOT NULL DEFAULT '',
    avatarId TEXT NOT NULL DEFAULT '',
    avatarUrl TEXT NOT NULL DEFAULT '',
    country TEXT NOT NULL DEFAULT '',
    frameId TEXT NOT NULL DEFAULT '',
    badges TEXT NOT NULL DEFAULT '[]',
    created INTEGER NOT NULL,
    updated INTEGER NOT NULL,
    lastCall INTEGER NOT NULL
) STRICT;

-- The ways to sign in: a device id, a player of the platform, an e-mail address with or without a password.
CREATE TABLE IF NOT EXISTS identities (
    kind TEXT NOT NULL,
    value TEXT NOT NULL,
    user TEXT NOT NULL REFERENCES users ON DELETE CASCADE,
    password TEXT,
    PRIMARY KEY (kind, value)
) STRICT;
CREATE INDEX IF NOT EXISTS identitiesOfUser ON identities (user);

CREATE TABLE IF NOT EXISTS publisherIds (
    user TEXT NOT NULL REFERENCES users ON DELETE CASCADE,
    id TEXT NOT NULL,
    PRIMARY KEY (user, id)
) STRICT;

-- A session that replaces another one ends it when it is first used.
CREATE TABLE IF NOT EXISTS sessions (
    token TEXT PRIMARY KEY,
    refreshToken TEXT NOT NULL UNIQUE,
    user TEXT NOT NULL REFERENCES users ON DELETE CASCADE,
    used INTEGER NOT NULL,
    replaces TEXT
) STRICT;
CREATE INDEX IF NOT EXISTS sessionsOfUser ON sessions (user);

CREATE TABLE IF NOT EXISTS platformCodes (
    code TEXT PRIMARY KEY,
    player TEXT NOT NULL,
    expires INTEGER NOT NULL
) STRICT;

CREATE TABLE IF NOT EXISTS emailCodes (
    email TEXT PRIMARY KEY,
    code TEXT NOT NULL,
    expires INTEGER NOT NULL
) STRICT;

-- Wrong passwords and codes of late.
CREATE TABLE IF NOT EXISTS guesses (
    email TEXT PRIMARY KEY,
    count INTEGER NOT NULL,
    last INTEGER NOT NULL
) STRICT;

-- The installation that last started a session, and since when it has been as it is.
CREATE TABLE IF NOT EXISTS installations (
    user TEXT PRIMARY KEY REFERENCES users ON DELETE CASCADE,
    platform TEXT NOT NULL,
    platformSince INTEGER NOT NULL,
    version TEXT NOT NULL,
    versionSince INTEGER NOT NULL
) STRICT;

CREATE TABLE IF NOT EXISTS presence (
    user TEXT NOT NULL REFERENCES users ON DELETE CASCADE,
    installation TEXT NOT NULL,
    status INTEGER NOT NULL,
    metadata TEXT NOT NULL,
    time INTEGER NOT NULL,
    PRIMARY KEY (user, installation)
) STRICT;

CREATE TABLE IF NOT EXISTS rankingBadges (
    user TEXT PRIMARY KEY REFERENCES users ON DELETE CASCADE,
    bestPosition INTEGER NOT NULL,
    counter INTEGER NOT NULL,
    campaign TEXT NOT NULL,
    tier INTEGER NOT NULL
) STRICT;

CREATE TABLE IF NOT EXISTS updateRules (
    platform INTEGER NOT NULL,
    fromVersion TEXT NOT NULL,
    toVersion TEXT NOT NULL,
    action INTEGER NOT NULL,
    PRIMARY KEY (platform, fromVersion, toVersion, action)
) STRICT;

-- Single values for everybody.
CREATE TABLE IF NOT EXISTS settings (
    name TEXT PRIMARY KEY,
    value TEXT NOT NULL
) STRICT;

CREATE TABLE IF NOT EXISTS configurations (
    config TEXT NOT NULL,
    feature TEXT NOT NULL,
    json TEXT NOT NULL,
    PRIMARY KEY (config, feature)
) STRICT;

CREATE TABLE IF NOT EXISTS itemTypes (
    id TEXT PRIMARY KEY,
    description TEXT NOT NULL,
    consumption INTEGER NOT NULL
) STRICT;

-- The amount is a quantity of consumables, the end of an expiring item, and 0 of a permanent one.
CREATE TABLE IF NOT EXISTS ownedItems (
    user TEXT NOT NULL REFERENCES users ON DELETE CASCADE,
    kind TEXT NOT NULL,
    type TEXT NOT NULL,
    amount INTEGER NOT NULL,
    PRIMARY KEY (user, kind, type)
) STRICT;

-- Bundles that the game hasn't taken yet.
CREATE TABLE IF NOT EXISTS deliveries (
    user TEXT NOT NULL REFERENCES users ON DELETE CASCADE,
    id TEXT NOT NULL,
    delivery BLOB NOT NULL,
    PRIMARY KEY (user, id)
) STRICT;

CREATE TABLE IF NOT EXISTS checkouts (
    id TEXT PRIMARY KEY,
    user TEXT NOT NULL REFERENCES users ON DELETE CASCADE,
    installation TEXT NOT NULL,
    product TEXT NOT NULL
) STRICT;

CREATE TABLE IF NOT EXISTS pushTokens (
    user TEXT PRIMARY KEY REFERENCES users ON DELETE CASCADE,
    token TEXT,
    platform INTEGER NOT NULL,
    created INTEGER NOT NULL,
    action INTEGER NOT NULL,
    actionTime INTEGER NOT NULL
) STRICT;

CREATE TABLE IF NOT EXISTS pushes (
    message TEXT PRIMARY KEY,
    user TEXT NOT NULL REFERENCES users ON DELETE CASCADE,
    push BLOB NOT NULL,
    event BLOB NOT NULL
) STRICT;

-- Of a user's installations the master may write. One that synchronises keeps the others waiting until its deadline.
CREATE TABLE IF NOT EXISTS masters (
    user TEXT PRIMARY KEY REFERENCES users ON DELETE CASCADE,
    master TEXT NOT NULL DEFAULT '',
    syncing TEXT NOT NULL DEFAULT '',
    deadline INTEGER NOT NULL DEFAULT 0
) STRICT;

-- Who has synchronised since this server was started.
CREATE TEMP TABLE metInstallations (
    user TEXT NOT NULL,
    installation TEXT NOT NULL,
    PRIMARY KEY (user, installation)
) STRICT;

CREATE TABLE IF NOT EXISTS objects (
    user TEXT NOT NULL REFERENCES users ON DELETE CASCADE,
    key TEXT NOT NULL,
    sequence INTEGER NOT NULL,
    data BLOB,
    updated INTEGER NOT NULL,
    PRIMARY KEY (user, key)
) STRICT;

-- Content that support imposes on an object, until an installation has taken it over.
CREATE TABLE IF NOT EXISTS overrides (
    user TEXT NOT NULL REFERENCES users ON DELETE CASCADE,
    key TEXT NOT NULL,
    token TEXT NOT NULL,
    data BLOB NOT NULL,
    isHandedOut INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (user, key)
) STRICT;

-- What a player has done in a live event's container, as JSON of that event's own.
CREATE TABLE IF NOT EXISTS liveStates (
    user TEXT NOT NULL REFERENCES users ON DELETE CASCADE,
    container TEXT NOT NULL,
    state TEXT NOT NULL,
    PRIMARY KEY (user, container)
) STRICT;

-- What testers have changed about the schedule of the live events.
CREATE TABLE IF NOT EXISTS extraContainers (
    id TEXT PRIMARY KEY,
    feature TEXT NOT NULL,
    starts INTEGER NOT NULL,
    ends INTEGER NOT NULL
) STRICT;
CREATE TABLE IF NOT EXISTS endedInstances (
    id TEXT PRIMARY KEY,
    time INTEGER NOT NULL
) STRICT;
CREATE TABLE IF NOT EXISTS containerParents (
    container TEXT PRIMARY KEY,
    parent TEXT NOT NULL
) STRICT;
CREATE TABLE IF NOT EXISTS featureConfigs (
    id TEXT PRIMARY KEY,
    feature TEXT NOT NULL,
    name TEXT NOT NULL,
    description TEXT NOT NULL,
    value TEXT NOT NULL,
    deprecated INTEGER NOT NULL
) STRICT;

CREATE TABLE IF NOT EXISTS gifts (
    id TEXT PRIMARY KEY,
    user TEXT NOT NULL REFERENCES users ON DELETE CASCADE,
    gift BLOB NOT NULL,
    isClaimed INTEGER NOT NULL DEFAULT 0
) STRICT;
CREATE INDEX IF NOT EXISTS giftsOfUser ON gifts (user);

CREATE TABLE IF NOT EXISTS rewardItems (
    id TEXT PRIMARY KEY,
    description TEXT NOT NULL
) STRICT;
INSERT OR IGNORE INTO rewardItems (id, description) VALUES
    ('2', 'gold'), ('5', 'power'), ('6', 'gems'), ('1001', 'weapon pieces'), ('2002', 'a random gem'), ('2003', 'a better random gem');
