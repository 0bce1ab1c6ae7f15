using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.DailyPuzzle.Tickets;

/// <summary>
/// Both ways to a ticket for who has none, side by side: an advert shortens the wait, coins end it. What can't be used now
/// takes no room.
/// </summary>
public sealed class DailyPuzzleAdsHolder : Row
{
    internal static readonly Vector2 ButtonSize = new(410, 148);

    private readonly DailyPuzzleAdsButton _adsButton;
    private readonly DailyPuzzleSkipButton _skipButton;

    /// <param name="inPopUp">Whether it belongs to the pop-up that tells of the missing tickets, not to the page.</param>
    public DailyPuzzleAdsHolder(bool inPopUp = false) : base(28, "Ticket offers")
    {
        (_adsButton, _skipButton) = (new(inPopUp), new(inPopUp));
        Content = [_adsButton.Button, _skipButton.Button, new Follower(this)];
    }

    public bool AdsButtonIsEnable { get; private set; }

    public bool SkipButtonIsEnable { get; private set; }

    public void SetCoolDownButtonsState(int lifeBalance)
    {
        AdsButtonIsEnable = lifeBalance < 1 && BlueHeartsSystemData.AdsSettings.isAdsButtonDisabled
            && ServiceLocator.Get<IAdsManager>() is { NoAdsPurchased: false };
        SkipButtonIsEnable = lifeBalance < 1 && BlueHeartsSystemData.SkipSettings.IsSkipInCoinsDisabled;
        (_adsButton.Button.Active, _skipButton.Button.Active) = (AdsButtonIsEnable, SkipButtonIsEnable);
        Active = AdsButtonIsEnable || SkipButtonIsEnable;
    }

    private void Refresh() => SetCoolDownButtonsState(BlueHeartsSystemData.CurrentBlueLifeCount);

    /// <summary>Listens also while nothing is shown. Some changes of the tickets are told by nobody, so it looks after each level, too.</summary>
    private sealed class Follower(DailyPuzzleAdsHolder holder) : Component, IUpdate
    {
        public void Update() => holder.Refresh();

        protected override void OnCreate()
        {
            Subscriptions.Of(this)
                .On(SignalBus.Get<OnAmountOfTicketChangedSignal>(), holder.SetCoolDownButtonsState)
                .On<ReturnToLobbyScreenSignal>(holder.Refresh)
                .On<UpdateAdminOnlyRuntimeDataSignal>(holder.Refresh);
            holder.Refresh();
        }
    }
}
