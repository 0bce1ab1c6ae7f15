using Newtonsoft.Json;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Social.Gifts;

/// <summary>The record of the domain "trading".</summary>
public sealed class GiftsStateData : State
{
    [JsonProperty("trading")] public Dictionary<string, GiftStateData>? GiftsState;
}

public sealed record GiftStateData(
    [property: JsonProperty("amount")] int DailyTradingAmount,
    [property: JsonProperty("day")] long LastResetTime,
    Dictionary<string, string>? MetaData);

/// <summary>Carries how many gifts the player has sent today. A fetched record replaces all sources.</summary>
public sealed class GiftsState(ILogger logger) : StateServiceBase<GiftsStateData>(logger, typeof(GiftsData))
{
    public override string Domain => "trading";

    public override bool IsMigratedFromLegacy => false;

    protected override GiftsStateData SerializeInternal(IDataModelProvider provider) => new()
    {
        GiftsState = provider.Get<GiftsData>().Gifts.ToDictionary(
            source => source.Key, source => new GiftStateData(source.Value.DailyAmount, source.Value.LastUsedDate, source.Value.MetaData?.ToDictionary())),
    };

    protected override void Deserialize(GiftsStateData record, IDataModelProvider provider) =>
        provider.Get<GiftsData>().Gifts = Required(record.GiftsState).ToDictionary(
            source => source.Key, source => new GiftaUsageData(source.Value.DailyTradingAmount, source.Value.LastResetTime, source.Value.MetaData));
}
