using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Economy.Promotions.Views.Tabs;

/// <summary>The button of one tab: its title, its lock, and how much waits behind it.</summary>
public sealed class PromotionTabMissionView : BasePromotionOfferView
{
    private TabViewData _tabViewData = null!;
    private bool _isExclamationMarkOn;
    private bool _displayEntranceAnimationOnNextClick;

    public string? TabDayTitleKey { get; init; }

    public string? TabHourTitleKey { get; init; }

    public List<LocalizedText> TabTitleTexts { get; init; } = [];

    public List<LocalizedText> TabNumberTexts { get; init; } = [];

    public LocalizedText? ClaimableOffersCountText { get; init; }

    public ScenarioBase? Selected { get; init; }

    public ScenarioBase? Unselected { get; init; }

    public ScenarioBase? IdleLocked { get; init; }

    public ScenarioBase? IdleUnlocked { get; init; }

    public ScenarioBase? Unlocked { get; init; }

    public ScenarioBase? IdleExclamationMarkOn { get; init; }

    public ScenarioBase? IdleExclamationMarkOff { get; init; }

    public ScenarioBase? ExclamationMarkOn { get; init; }

    public ScenarioBase? ExclamationMarkOff { get; init; }

    public ScenarioBase? Completed { get; init; }

    public ScenarioBase? CompleteOnIdle { get; init; }

    public ScenarioBase? CompleteOffIdle { get; init; }

    public override void InitializeView()
    {
        base.InitializeView();
        var tab = _tabViewData = Data.MissionData as TabViewData ?? throw new InvalidOperationException($"The offer {Data.OfferId} of {Data.PromotionId} is no tab");
        UpdateView();
        Subscriptions.Of(this)
            .OnChange(tab.AllTabOffersConsumed, SetTabCompleted)
            .OnChange(tab.ClaimableOffersCount, SetExclamationMark)
            .OnChange(Data.IsOfferLocked, SetTabLocked);
    }

    public void UpdateView()
    {
        DisplayTabTitle();
        UpdateState();
    }

    public void TriggerOpenTab()
    {
        SignalBus.Get<PromotionTabClickedSignal>().Invoke(Data.PromotionId, new(_tabViewData.TabIndex, _displayEntranceAnimationOnNextClick));
        _displayEntranceAnimationOnNextClick = false;
    }

    /// <summary>Claims the header, which opens the missions behind it.</summary>
    public void TryPurchaseTab()
    {
        if (!Data.IsOfferLocked.Value && Data.PaymentData.CanPurchase)
            InvokePurchaseClick();
    }

    public void ExecuteSelected() => Selected.ExecuteSafe();

    public void ExecuteUnselected() => Unselected.ExecuteSafe();

    public async Task PlayUnlockAnimation()
    {
        await Unlocked.ExecuteCommandsSafe();
        _displayEntranceAnimationOnNextClick = true;
        if (!IsDestroyed)
            TriggerOpenTab();
    }

    public void PlayImmediateUnlockAnimation(bool selectTab)
    {
        Unlocked.ExecuteSafe();
        _displayEntranceAnimationOnNextClick = true;
        if (selectTab)
            TriggerOpenTab();
        else
            TryPurchaseTab();
    }

    protected override void OnPurchaseClicked() => TriggerOpenTab();

    private void DisplayTabTitle()
    {
        TabNumberTexts.ForEach(label => label.SetLocalization(label.LocalizedKey, "{0}", _tabViewData.TabNumber));
        if (_tabViewData.TabTitleType switch { TabTitleType.Day => TabDayTitleKey, TabTitleType.Hour => TabHourTitleKey, _ => null } is { } key)
            TabTitleTexts.ForEach(label => label.SetLocalization(key));
    }

    private void UpdateState()
    {
        _isExclamationMarkOn = _tabViewData.ClaimableOffersCount.Value > 0;
        (_tabViewData.AllTabOffersConsumed.Value ? CompleteOnIdle : CompleteOffIdle).ExecuteSafe();
        (_isExclamationMarkOn ? IdleExclamationMarkOn : IdleExclamationMarkOff).ExecuteSafe();
        UpdateClaimableCountText(_tabViewData.ClaimableOffersCount.Value);
        (Data.IsOfferLocked.Value ? IdleLocked : IdleUnlocked).ExecuteSafe();
    }

    private void UpdateClaimableCountText(int count) => ClaimableOffersCountText?.SetLocalization(ClaimableOffersCountText.LocalizedKey, "{0}", count);

    private void SetTabCompleted(bool isCompleted)
    {
        if (isCompleted)
            Completed.ExecuteSafe();
    }

    private void SetExclamationMark(int count)
    {
        UpdateClaimableCountText(count);
        if (_isExclamationMarkOn == count > 0)
            return;
        _isExclamationMarkOn = count > 0;
        (_isExclamationMarkOn ? ExclamationMarkOn : ExclamationMarkOff).ExecuteSafe();
    }

    private void SetTabLocked(bool isLocked)
    {
        if (!isLocked)
            SignalBus.Get<PromotionTabUnlockedSignal>().Invoke(Data.PromotionId, new(_tabViewData.TabIndex));
    }
}
