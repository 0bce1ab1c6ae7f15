/*
 * Follows the multiplier of one event from Initialize to Deinitialize, and plays the on or off
 * scenario at each change through Refresh.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.MergeGames.Views.PowerBoost;

/// <summary>Says that taps are multiplied, for as long as they are.</summary>
public class MergeChainMultiplierBannerControllerView(Label multiplierText) : Component
{
    private readonly Subscriptions _subscriptions = new();
    private string _defaultText = "";

    public ScenarioBase? BannerOnScenario { get; init; }

    public ScenarioBase? BannerOffScenario { get; init; }

    public virtual void Initialize(string eventId)
    {
        // Read before PlayOnScenario changes the label, since it is the default text passed with
        // every later localization.
        _defaultText = multiplierText.Shown;
        _subscriptions.On(SignalBus.Get<MergeGameMultiplierSignal.MultiplierChanged>(), eventId, Refresh);
    }

    public virtual void Deinitialize() => _subscriptions.Clear();

    public void Refresh(int multiplier)
    {
        // The default multiplier counts as none. The label keeps its last text while the off
        // scenario plays.
        if (multiplier == MergeChainLiveOpConst.Multiplier.DefaultMultiplier)
            PlayOffScenario();
        else
            PlayOnScenario(multiplier);
    }

    public void PlayOnScenario(int multiplier)
    {
        // Only a localized label takes the number; with another kind the scenario plays and the
        // text stays.
        if (multiplierText is LocalizedText localized)
            localized.SetLocalization(localized.LocalizedKey, _defaultText, multiplier);
        BannerOnScenario.ExecuteSafe();
    }

    public void PlayOffScenario() => BannerOffScenario.ExecuteSafe();
}
