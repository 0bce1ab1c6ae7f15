namespace Oravine.Game.Interface.Screens;

/// <summary>The names by which events know screens.</summary>
public static class AnalyticUtils
{
    private const string Lobby = "LobbyScreenLifeSystem";

    /// <summary>The screen on top; in the lobby, its page.</summary>
    public static string? GetCurrentScreenName()
    {
        var name = UIContainer.Instance?.ScreenManager.Peek()?.GetName() ?? "";
        return name == Lobby ? UIContainer.Instance!.MenuManager.GetCurrentScreen()?.GetName() : name;
    }

    public static string GetConvertedScreenAnalyticsName(string screenName) => screenName switch
    {
        "NoLifesleftPopupScreen" => "ool",
        "QiroMasterLeaderBoardScreen" => "leaderboard",
        "DynamicStorePopUp" => "shopV2",
        "PlayScreen" => "level",
        Lobby => "lobby",
        "QiroPassMainPopUp" => "qiro_pass",
        "NewStorePopUp" => "shop",
        _ => screenName,
    };

    public static string GetCurrentScreenAnalyticsName() => GetConvertedScreenAnalyticsName(GetCurrentScreenName() ?? "");

    public static bool IsDestroyByBoosterOrPreboosters(string? damageReason) =>
        damageReason is "prebooster_plane" or "booster_magnet" or "super_booster_chameleon" or "prebooster_spring";
}
