using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Events.DailyPuzzle.Playing;

/// <summary>A day of a month that the backend counts. It costs tickets.</summary>
public sealed class DailyPuzzleLevelManager : DailyLevelManager
{
    private UnsentWins _unsentWins = null!;
    private IPopupService _popupService = null!;
    private DailyQuestV2Model? _won;

    [Inject]
    public void InjectMonths(UnsentWins unsentWins, IPopupService popupService) => (_unsentWins, _popupService) = (unsentWins, popupService);

    public override void LevelInitialize(LevelEntranceDetails details)
    {
        base.LevelInitialize(details);
        BlueHeartsSystemData.SaveLastDay(Day);
        Attempts.StartAttempt();
        Tell("start");
    }

    protected override void OnLevelFailed(LevelLostEventParams lost)
    {
        Tell("fail");
        base.OnLevelFailed(lost);
    }

    protected override void OnLevelCancelled(LevelCancelParams cancelled)
    {
        base.OnLevelCancelled(cancelled);
        Tell("fail");
    }

    protected override void PayDay()
    {
        // The board was there, so its month is.
        var month = Calendar.GetMonthConfiguration(Day.Month)!;
        _won = new(Day.Day, Day.Month, Day.Year, month.Data.Config?.GetDayConfiguration(Day.Day)?.RewardsV2 ?? new([]));
        var isPaid = month.Data.IsDayCompleted(Day.Day) || _unsentWins.Contains(month.Id, Day.Day);
        _unsentWins.Add(month, Day.Day);
        Tell("completed");
        if (!isPaid)
            SignalBus.Get<ClaimImmediateRewardsSignal>().Invoke(_won.rewards.Rewards, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Dailyquest));
    }

    protected override async Task ShowWin()
    {
        if (await _popupService.ShowAsync(new ResourceAsset(DailyPuzzleLevelWinPopup.Path), _won!) == null)
            await Game.ReturnToLobbyAccordingToGameState(LevelState.LevelWon);
    }

    private static void Tell(string step) => SignalBus.Get<DailyPuzzleLevelFlowSignal>().Invoke(step);
}
