/*
 * Decides whether the win screen may offer the next level directly. ShouldShowContinueButton joins
 * three checks: a playable next level, no super booster waiting, and no unclaimed first reward of
 * a purchased pass. It holds no state and asks the services again on each call.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Play.Boosters.SuperBooster;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Winning.Unlocks;

namespace Oravine.Game.Play.Winning.Revamp;

/// <summary>Knows whether a won level may lead straight on to the next.</summary>
public interface IGameProgressUtilService
{
    bool ShouldShowContinueButton();
}

/// <summary>Not when the next level is missing, nor when the lobby has something that the player must see first.</summary>
public sealed class GameProgressUtilService(
    ILevelService levels,
    IQiroMasterProgressService league,
    ISuperBoosterService superBooster,
    IQiroPassEventsManager passes,
    IQiroPassBalanceDataProvider passBalance) : IGameProgressUtilService
{
    public bool ShouldShowContinueButton() => HasNextLevel() && !SuperBoosterWantsTheLobby() && !IsFirstPassRewardPending();

    /// <summary>
    /// Without a handler the answer is no. Otherwise either of two cases is enough: the booster is
    /// unlocked and can be activated, or the feature is active and its unlock level has been
    /// reached.
    /// </summary>
    private bool SuperBoosterWantsTheLobby() =>
        superBooster.GetHandlerByName(FeatureUnlockNames.SuperBooster) is { } handler
        && (superBooster.IsFeatureActiveAndUnlocked() && handler.CanActivateSuperBooster()
            || superBooster.IsFeatureActive() && handler.IsSuperBoosterUnlockedLevelReached());

    /// <summary>
    /// The boards are checked only if there are levels at all.
    /// </summary>
    private bool HasNextLevel() =>
        levels.HasLevelsForNextAttempt(GameState.NORMALSEQUENCE, league) && levels.AreBoardsValidForNextAttempt(GameState.NORMALSEQUENCE, league).Valid;

    /// <summary>
    /// The two lookups treat a missing answer differently: an unknown purchase counts as not
    /// purchased, so nothing is pending, while an unknown claim counts as not claimed, so a
    /// purchased pass still holds the player back.
    /// </summary>
    private bool IsFirstPassRewardPending() => passes.GetMostPriorityEventData() is { EventId: var id }
        && passBalance.TryGetPurchased(id, out var isPurchased) && isPurchased && !(passBalance.TryGetFirstRewardsClaimed(id, out var isClaimed) && isClaimed);
}
