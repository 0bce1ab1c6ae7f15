/*
 * Opens the general error screen for a pack that failed, passing the caller's callback and extra
 * values along.
 */
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Rewards.Claiming;

/// <summary>Tells the player that a pack could not be opened.</summary>
public interface IRewardsHelpers
{
    void OpenFailedPopup(Action onComplete, Dictionary<string, object?> extraParams);
}

public sealed class RewardsHelpers : IRewardsHelpers
{
    /// <summary>
    /// HandleFailedPackClaim waits for onComplete, so the screen has to call it for the flow to go
    /// on.
    /// </summary>
    public void OpenFailedPopup(Action onComplete, Dictionary<string, object?> extraParams) => UIContainer.Instance!.ScreenManager.OpenScreen(
        "GeneralErrorPopUp", new GenericErrorPopUpArguments(onComplete, SomethingWentWrongPopUpType.SeasonalAlbumPackFailed) { ExtraParams = extraParams });
}
