using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.MiniGames.Cave;

/// <summary>Tells of the bombs on the expedition's map, and leads to the cave with the first ones.</summary>
public interface ICaveTooltipOverrideProvider
{
    void Initialize();

    void Deinitialize();
}

public interface ICaveTooltipOverrideProviderFactory
{
    ICaveTooltipOverrideProvider Create(
        IMiniGameCurrencyController currencyController, IMiniGameLiveOpAssetController assetController, IMiniGameStagesController stagesController, string eventId,
        bool shouldShowTutorial);
}

/// <summary>Lets the expedition hand out bombs at once.</summary>
public sealed class CaveImmediateExpeditionRewardProvider : IImmediateExpeditionRewardProvider
{
    private string? _currencyName;

    public IEnumerable<string> ImmediateRewardNames => string.IsNullOrEmpty(_currencyName) ? [] : [_currencyName];

    public void SetCurrencyName(string? name) => _currencyName = name;
}
