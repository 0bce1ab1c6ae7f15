namespace Oravine.Game.Teams.CardAlbums;

/// <summary>The limits on trading cards with friends.</summary>
public interface ICardsTradingConfigDataProvider
{
    /// <summary>How many cards a player may send in a day.</summary>
    int Limit { get; }

    /// <summary>Hours and minutes, such as 08:30.</summary>
    string? ResetAtUtc { get; }

    string? GroupLink { get; }

    bool Enabled { get; }

    void Initialize(int limit, string? resetAtUtc, string? groupLink, bool enabled);
}

public sealed class CardsTradingConfigDataProvider : ICardsTradingConfigDataProvider
{
    public int Limit { get; private set; }

    public string? ResetAtUtc { get; private set; }

    public string? GroupLink { get; private set; }

    public bool Enabled { get; private set; }

    public void Initialize(int limit, string? resetAtUtc, string? groupLink, bool enabled) =>
        (Limit, ResetAtUtc, GroupLink, Enabled) = (limit, resetAtUtc, groupLink, enabled);
}
