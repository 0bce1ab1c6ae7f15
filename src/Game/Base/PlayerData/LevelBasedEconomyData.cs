namespace Oravine.Game.Base.PlayerData;

/// <summary>The economy as the configuration last gave it; <see cref="IPriceService"/> answers from it.</summary>
public sealed class LevelBasedEconomyData : ConfigurationData<LevelBasedEconomyDataModel, LevelBasedEconomyData>;
