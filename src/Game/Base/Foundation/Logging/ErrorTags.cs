/*
 * Holds the shared tag texts that callers pass to CoreLogger and ILogger, and that the error
 * reports carry as their area.
 */
namespace Oravine.Game.Base.Foundation;

/// <summary>The usual areas that log; a caller may name its own. Reports are grouped by these texts.</summary>
public static class ErrorTags
{
    /// <summary>
    /// The default tag of the logging methods, which works because a default parameter must be a
    /// constant; lines that the engine writes by itself get it, too.
    /// </summary>
    public const string Global = "Global";
    public const string Analytics = "Analytics";
    public const string LoadFunnel = "LoadFunnel";
    public const string Network = "Network";
    /// <summary>
    /// The text is plural though the name is not, and the text is what reports are grouped by.
    /// </summary>
    public const string RemoteContentBlock = "RemoteContentBlocks";
    public const string JsonConvert = "JsonConvert";
    public const string Storage = "Storage";
    public const string Localization = "Localization";
    public const string DLB = "DLB";
    public const string IAP = "IAP";
    public const string Rewards = "Rewards";
    public const string Prebooster = "Prebooster";
    public const string Tutorial = "Tutorial";
    public const string Engine = "Engine";
    public const string PromotionLiveOp = "PromotionLiveOp";
    public const string LevelWinStreak = "LevelWinStreak";
    public const string Superbooster = "Superbooster";
    public const string NativeSharing = "NativeSharing";
    public const string TilePrioritization = "TilePrioritization";
    public const string InviteFriends = "InviteFriends";
}
