using Oravine.Backend.Storage;

namespace Oravine.Backend.Teams;

/// <summary>Players stand in these tables by their hashes, so real and made-up ones stand side by side.</summary>
internal sealed class TeamTables : ITables
{
    public string Feature => "teams";

    public IReadOnlyList<string> Steps =>
    [
        """
        CREATE TABLE teams (
            id TEXT PRIMARY KEY, name TEXT NOT NULL, badge TEXT NOT NULL, description TEXT NOT NULL, is_closed INTEGER NOT NULL,
            minimum_level INTEGER NOT NULL, country TEXT NOT NULL, chat_offset INTEGER NOT NULL DEFAULT 0, chat_version INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE team_members (
            player TEXT PRIMARY KEY, team TEXT NOT NULL REFERENCES teams ON DELETE CASCADE, is_leader INTEGER NOT NULL, helps INTEGER NOT NULL);
        CREATE INDEX team_members_by_team ON team_members (team);
        CREATE TABLE team_join_requests (
            id TEXT PRIMARY KEY, team TEXT NOT NULL REFERENCES teams ON DELETE CASCADE, player TEXT NOT NULL, created_at INTEGER NOT NULL,
            UNIQUE (team, player));
        CREATE TABLE team_waits (player TEXT NOT NULL, subject TEXT NOT NULL, until INTEGER NOT NULL, PRIMARY KEY (player, subject));

        CREATE TABLE team_messages (
            id TEXT PRIMARY KEY, team TEXT NOT NULL REFERENCES teams ON DELETE CASCADE, place INTEGER NOT NULL, version INTEGER NOT NULL,
            sender TEXT NOT NULL, text TEXT NOT NULL, event TEXT, created_at INTEGER NOT NULL, is_removed INTEGER NOT NULL DEFAULT 0, UNIQUE (team, place));
        CREATE INDEX team_messages_by_sender ON team_messages (sender, created_at);
        CREATE TABLE team_message_reports (
            message TEXT NOT NULL REFERENCES team_messages ON DELETE CASCADE, reporter TEXT NOT NULL, UNIQUE (message, reporter));

        CREATE TABLE team_lives_requests (
            id TEXT PRIMARY KEY, team TEXT NOT NULL, sender TEXT NOT NULL REFERENCES team_members ON DELETE CASCADE,
            created_at INTEGER NOT NULL, expires_at INTEGER NOT NULL, capacity INTEGER NOT NULL, given INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE team_helps (
            id TEXT PRIMARY KEY, request TEXT NOT NULL, team TEXT NOT NULL, helper TEXT NOT NULL, receiver TEXT NOT NULL, created_at INTEGER NOT NULL,
            coins INTEGER NOT NULL, life_waits INTEGER NOT NULL, coins_wait INTEGER NOT NULL, UNIQUE (helper, request));
        CREATE INDEX team_helps_by_receiver ON team_helps (receiver);

        CREATE TABLE team_card_requests (
            id TEXT PRIMARY KEY, team TEXT NOT NULL, sender TEXT NOT NULL REFERENCES team_members ON DELETE CASCADE,
            album TEXT NOT NULL, parent_album TEXT, card TEXT NOT NULL, created_at INTEGER NOT NULL, expires_at INTEGER NOT NULL,
            is_answered INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE team_card_donations (
            gift TEXT PRIMARY KEY, giver TEXT NOT NULL, request TEXT NOT NULL, team TEXT, recipient TEXT, album TEXT NOT NULL, card TEXT NOT NULL,
            created_at INTEGER NOT NULL, waits INTEGER NOT NULL, UNIQUE (giver, request));

        CREATE TABLE team_agenda (due INTEGER NOT NULL, team TEXT NOT NULL REFERENCES teams ON DELETE CASCADE, deed TEXT NOT NULL, subject TEXT NOT NULL);
        CREATE INDEX team_agenda_by_due ON team_agenda (due);
        """,
    ];
}
