/*
 * Builds and sends the analytics events for leaving a level, for a fully shown win screen and for
 * a hardcore player. Each method creates one named event, adds its parameters and sends it at
 * once; only the win screen's event is put together in steps.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Base.Analytics;

// The end of a level, and the way back from it.
public partial interface IAppCycleAnalyticsService
{
    void SendReturnToLobby(GameState gameState, LevelState levelState);

    /// <summary>The win screen has shown everything.</summary>
    void SendWinScreenOpened(WinScreenOpenedAnalyticsPayload payload);

    void SendHardCorePlayer();
}

public sealed partial class AppCycleAnalyticsService
{
    public void SendReturnToLobby(GameState gameState, LevelState levelState) => CreateEvent("return_to_lobby")
        .AddParam("game_state", gameState)
        .AddParam("source", levelState)
        .AddParam("type", IsOn("vi_levels_map_lobby") ? "new" : "old")
        .Send();

    /// <summary>
    /// The results of WithRewardedAds and of the later AddParam calls are not kept, so both must
    /// change this same event. Send has to stay last, or the parameters added after it would be
    /// missing.
    /// </summary>
    public void SendWinScreenOpened(WinScreenOpenedAnalyticsPayload payload)
    {
        var shown = CreateEvent("level_completed_popup_impression")
            .AddParam("reward_coins", payload.RewardCoins)
            .AddParam("extra_coin", payload.ExtraCoins)
            .AddParam("multiplier_coeff", payload.Multiplier)
            .AddParam("displayed_rewarded_ads_coins", payload.AdCoins)
            .AddParams(payload.GaeParameters);
        WithRewardedAds(shown, payload.PlacementName);
        // When this is off, the three next_unlock parameters are left out entirely, not sent as
        // zero.
        if (IsOn("new_level_complete_screen_510"))
        {
            shown
                .AddParam("next_unlock_item", payload.CurrentUnlockItemName)
                .AddParam("next_unlock_steps_completed", payload.CurrentUnlockItemProgress)
                .AddParam("next_unlock_total_steps", payload.CurrentUnlockItemTarget);
        }

        shown.Send();
    }

    public void SendHardCorePlayer() => CreateEvent("hardcore_player").Send();
}
