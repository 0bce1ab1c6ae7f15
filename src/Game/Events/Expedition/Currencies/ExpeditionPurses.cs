using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Events.Expedition.Progress;

namespace Oravine.Game.Events.Expedition.Currencies;

/// <summary>
/// All expeditions are paid in the same currencies. When the clock was ahead once, the next one has begun too early, and the former
/// one goes on: then the player finds what there was left for it.
/// </summary>
public sealed class ExpeditionPurses(ExpeditionDataModel stored, DynamicCurrencyBalanceData balance)
{
    public const string Prefix = "expedition_";

    /// <summary>Puts the currencies of the event before this one aside, and brings back its own if they were put aside.</summary>
    public void Open(string eventId)
    {
        var data = stored.Data;
        if (data.PurseOwner == eventId)
            return;

        if (data.PurseOwner is { } former)
        {
            data.Purses[former] = (balance.Data.DynamicCurrencies ?? [])
                .Where(entry => entry.Key.StartsWith(Prefix, StringComparison.Ordinal) && entry.Value.amount > 0)
                .ToDictionary(entry => entry.Key, entry => entry.Value.amount);
        }

        data.PurseOwner = eventId;
        if (data.Purses.Remove(eventId, out var own))
        {
            balance.ResetCurrenciesByPrefix(Prefix);
            foreach (var (currency, amount) in own)
                balance.AddCurrency(currency, amount);
        }

        stored.Save();
    }
}
