using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.Levels.Progression;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>Opens the pop-up before a level; a bonus level has its own.</summary>
public sealed class ShowPreLevelPopupCommand(IPopupService popups, LevelProgressService levels, IActionSequencerService sequencer)
{
    public const string BonusLevelPopupAddressableKey = "RevuDovozBonusLevelPopUp";

    private Task<IPopupView?>? _bonusPopup;

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    /// <summary>Ends when the pop-up is open, or waits for its turn.</summary>
    public Task ExecuteAsync(
        GameState willOpenGameState, ButtonLocation buttonLocation, bool isFromContinue, GameState currentGameState, CancellationToken cancellation = default)
    {
        if (willOpenGameState == GameState.NORMALSEQUENCE && levels.IsNextLevelBonus())
            return ShowBonusLevelPopupAsync(new(willOpenGameState, buttonLocation, isFromContinue, currentGameState, levels.PlayerProgress.GetProgress() + 1), cancellation);

        ShowPreBoosterPopup(new(willOpenGameState, buttonLocation, isFromContinue, currentGameState));
        return Task.CompletedTask;
    }

    // A second tap finds it open, or on its way.
    private Task ShowBonusLevelPopupAsync(BonusLevelPopupData data, CancellationToken cancellation) =>
        _bonusPopup is { IsCompleted: false } or { Result.IsClosed: false }
            ? _bonusPopup
            : _bonusPopup = popups.ShowAsync(new AddressableAsset(BonusLevelPopupAddressableKey), data, cancellation);

    private void ShowPreBoosterPopup(PreBoosterPopUpArguments arguments)
    {
        if (Screens.IsScreenActive(PreBoosterPopUp.Name))
            return;

        if (sequencer.IsLayeringEnabled)
            sequencer.AddAction(sequencer.ActiveSequenceKind, new ShowScreenGameAction<PreBoosterPopUpArguments>(PreBoosterPopUp.Name, arguments, sequencer.GetLayer(ActionCluster.PreBooster)));
        else
            Screens.OpenScreen(PreBoosterPopUp.Name, arguments);
    }
}
