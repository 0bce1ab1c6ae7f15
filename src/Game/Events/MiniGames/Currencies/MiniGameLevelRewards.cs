using Oravine.Game.Economy.Rewards.LevelFlow;

namespace Oravine.Game.Events.MiniGames.Currencies;

/// <summary>What won levels pay in the events' currencies. Where two events share one, the later one's table holds.</summary>
public sealed class MiniGameLevelRewards(IGenericRewardLevelFlowHandler levelFlow)
{
    private readonly Dictionary<string, IMiniGameCurrencyController> _owners = [];

    public void Register(IMiniGameCurrencyController owner, string currencyName, List<MiniGameCurrencyLevelConfig> rows)
    {
        _owners[currencyName] = owner;
        levelFlow.UnregisterLevelRewards(currencyName);
        foreach (var row in rows)
            levelFlow.RegisterLevelRewards(currencyName, row.From, row.RegularLevel, row.HardLevel, row.SuperHardLevel, shouldAnimate: false);
    }

    public void Unregister(IMiniGameCurrencyController owner, string currencyName)
    {
        if (_owners.GetValueOrDefault(currencyName) == owner && _owners.Remove(currencyName))
            levelFlow.UnregisterLevelRewards(currencyName);
    }
}
