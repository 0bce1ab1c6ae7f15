/*
 * Shows the number of keys and the state of their storage, and answers clicks and arriving keys
 * with scenarios. Init sets the currency, the amount, the chapter text and the lock together;
 * later calls change the amount or the lock alone. The stored amount also decides which scenario a
 * click plays.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Expedition.World.Hud;

/// <summary>Shows how many keys the player has, and whether their storage is open yet.</summary>
public sealed class ExpeditionKeyBadge(LocalizedText amountText, LocalizedText? unlockAtChapterText = null) : Component
{
    /// <summary>
    /// Is 0 before Init, so a click that early plays the out-of-keys scenario.
    /// </summary>
    private int _amount;

    public string CurrencyName { get; private set; } = "";

    public ScenarioBase? OutOfKeysScenario { get; init; }

    public ScenarioBase? SpendKeysScenario { get; init; }

    public ScenarioBase? OnKeysArrivedScenario { get; init; }

    public ScenarioBase? LockedScenario { get; init; }

    public ScenarioBase? UnlockedScenario { get; init; }

    public void Init(string currencyName, int amount, bool isActive, int unlockChapter)
    {
        (CurrencyName, _amount) = (currencyName, amount);
        UpdateAmountText();
        AssignUnlockAtChapterText(unlockChapter);
        RefreshState(isActive);
    }

    /// <summary>
    /// Plays the scenario at each call, even if the state is the same as before.
    /// </summary>
    public void RefreshState(bool isActive) => (isActive ? UnlockedScenario : LockedScenario).ExecuteSafe();

    /// <param name="animated">The keys have just flown here, and the badge answers.</param>
    public void UpdatedCurrencyAmount(int amount, bool animated)
    {
        _amount = amount;
        UpdateAmountText();
        if (animated)
            OnCollectiblesArrived().Forget("Expedition");
    }

    public async Task OnCollectiblesArrived()
    {
        await OnKeysArrivedScenario.ExecuteCommandsSafe();
        // Writes the amount held now, which may have changed while the scenario ran.
        UpdateAmountText();
    }

    /// <summary>
    /// The signal goes out with or without keys; only the scenario differs, with 1 key already
    /// enough for spending.
    /// </summary>
    public void OnButtonClicked()
    {
        (_amount < 1 ? OutOfKeysScenario : SpendKeysScenario).ExecuteSafe();
        SignalBus.Get<ExpeditionKeyStorageOpenedSignal>().Invoke();
    }

    public void OnViewClosed() => SignalBus.Get<ExpeditionKeyStorageClosedSignal>().Invoke();

    private void UpdateAmountText() => amountText.SetNonLocalizedText($"{_amount}");

    /// <summary>
    /// Hands the label its own key and present text back, so that only the chapter number is new. A
    /// badge without this label skips it.
    /// </summary>
    private void AssignUnlockAtChapterText(int unlockChapter) =>
        unlockAtChapterText?.SetLocalization(unlockAtChapterText.LocalizedKey, unlockAtChapterText.Shown, unlockChapter);
}
