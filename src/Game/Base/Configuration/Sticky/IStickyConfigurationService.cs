namespace Oravine.Game.Base.Configuration.Sticky;

/// <summary>The features whose events keep the rules with which they began.</summary>
public enum StickyConfigurationKind
{
    None = 0,
    ImprovedCalendricGae = 1,
    CalendricWinStreak = 2,
}

/// <summary>Tells the backend which events the player is in, so that it goes on sending those whatever else has changed.</summary>
public interface IStickyConfigurationService
{
    /// <summary>False while no event of the kind runs.</summary>
    bool TryGetConfigurationId(StickyConfigurationKind kind, out string id);

    /// <summary>The empty id ends the event.</summary>
    void SetConfigurationId(StickyConfigurationKind kind, string id);

    /// <summary>The backend's answer, or else the last one; none when there never was any.</summary>
    Task<string?> GetStickyConfiguration(int level);
}
