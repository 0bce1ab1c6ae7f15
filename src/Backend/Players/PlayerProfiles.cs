using System.Text.Json;
using Oravine.Backend.Accounts;
using Oravine.Backend.Levels;
using Oravine.Backend.States;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Players;

/// <summary>What others see of a player, real or made up.</summary>
/// <param name="Level">The level that the player stands before, from 1.</param>
/// <param name="Rounds">The rounds won beyond the last level.</param>
/// <param name="Pace">The levels won on an average day.</param>
internal sealed record PlayerProfile(string Hash, string NickName, int Level, int Rounds, int Pace, int Avatar, int Frame = 0)
{
    public string? IconId { get; init; }

    public string? FrameId { get; init; }

    public string? BadgeId { get; init; }

    public string? Picture { get; init; }

    public int Score => Level + Rounds;

    /// <summary>As the game reads it, wherever it shows another player.</summary>
    public object ToDisplayData() => new
    {
        nickName = NickName,
        totalScore = Level,
        endContentScore = Rounds > 0 ? Rounds : (int?)null,
        internalAvatar = Avatar,
        frameIndex = Frame,
        avatarIconId = IconId,
        avatarFrameId = FrameId,
        avatarBadgeId = BadgeId,
        profilePicture = Picture,
    };
}

/// <summary>Finds the profile of any player by the hash, which is all that players know of each other.</summary>
internal sealed class PlayerProfiles(
    Database database, AccountStore accounts, StateStore states, ProgressStore progress, MadeUpPlayers madeUp, TimeProvider time) : IService
{
    private const int LongestText = 512;

    // A state is whatever a game has sent; one absurd figure must not spoil a team's sum.
    private const int HighestLevel = 1_000_000;

    /// <summary>An unknown player has an empty profile.</summary>
    public PlayerProfile Of(string hash) =>
        madeUp.Find(hash) ?? (accounts.PlayerWithHash(hash) is { } playerId ? OfReal(playerId, hash) : new(hash, "", 1, 0, 0, 0));

    private PlayerProfile OfReal(string playerId, string hash)
    {
        var info = JsonElement.Parse(states.Get(playerId, "userInfo") ?? "{}");
        var standing = progress.Of(playerId);
        var won = Math.Min(Math.Max(standing.Level, states.LevelOf(playerId)), HighestLevel);
        var rounds = Math.Clamp(standing.LeagueRound, 0, HighestLevel);
        var age = TimeSpan.FromMilliseconds(time.NowMs() - database.Number($"SELECT created_at FROM players WHERE id = {playerId}")!.Value);
        return new(hash, Text("nickName") ?? "", won + 1, rounds, standing.Wins / Math.Max(1, age.Days), Whole("profilePicture"), Whole("frameIndex"))
        {
            IconId = Text("avatarIconId"),
            FrameId = Text("avatarFrameId"),
            BadgeId = Text("avatarBadgeId"),
            Picture = Field("shouldUseSocialAvatar").ValueKind == JsonValueKind.True ? Text("avatarUrl") : null,
        };

        JsonElement Field(string name) => info.EnumerateObject().FirstOrDefault(field => name.Equals(field.Name, StringComparison.OrdinalIgnoreCase)).Value;

        string? Text(string name) =>
            Field(name) is { ValueKind: JsonValueKind.String } field && field.GetString() is { Length: > 0 and <= LongestText } text ? text : null;

        int Whole(string name) => Field(name) is { ValueKind: JsonValueKind.Number } field && field.TryGetInt32(out var number) ? number : 0;
    }
}
