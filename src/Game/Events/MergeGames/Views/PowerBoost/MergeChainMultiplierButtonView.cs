/*
 * Writes the selected multiplier into the button's label and keeps it current through
 * MultiplierChanged, for the event given to Initialize. A click only sends signals.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.MergeGames.PowerBoost;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.Views.PowerBoost;

/// <summary>Shows the chosen multiplier, and asks for the next one.</summary>
/// <param name="multiplierText">Its text is the format, with one place for the multiplier.</param>
public sealed class MergeChainMultiplierButtonView(Label multiplierText) : Component
{
    private readonly Subscriptions _subscriptions = new();
    private MiniGamePopupViewData _popupData = null!;
    private string _originalText = "";

    public ScenarioBase? FeatureToggleOnScenario { get; init; }

    public ScenarioBase? FeatureToggleOffScenario { get; init; }

    public void Initialize(MiniGamePopupViewData popupData, IMergeGameMultiplierProvider multiplierProvider)
    {
        (_popupData, _originalText) = (popupData, multiplierText.Shown);
        (multiplierProvider.MultiplierEnabled ? FeatureToggleOnScenario : FeatureToggleOffScenario).ExecuteSafe();
        // The label's first text has been stored by now; this call overwrites it, so it could not
        // be read as the format afterwards.
        SetMultiplierText(multiplierProvider.SelectedMultiplier);
        _subscriptions.On(SignalBus.Get<MergeGameMultiplierSignal.MultiplierChanged>(), popupData.Id, SetMultiplierText);
    }

    public void Deinitialize() => _subscriptions.Clear();

    /// <summary>
    /// Formats from the stored text each time, not from what is shown: "x{0}" with 3 gives "x3",
    /// and then with 5 "x5".
    /// </summary>
    public void SetMultiplierText(int multiplier) => multiplierText.Text = string.Format(_originalText, multiplier);

    public void OnClick()
    {
        // The label is not touched here; it changes only when MultiplierChanged arrives. The
        // second signal reports the click together with the pop-up and the source it was opened
        // from.
        SignalBus.Get<MergeGameMultiplierSignal.SetNextMultiplier>().Invoke(_popupData.Id);
        SignalBus.Get<MiniGamePopupClickedSignal>().Invoke(
            _popupData.Id, new(MergeChainLiveOpConst.Popups.MainPopup, _popupData.ImpressionSource, MergeChainLiveOpConst.Buttons.Multiplier));
    }
}
