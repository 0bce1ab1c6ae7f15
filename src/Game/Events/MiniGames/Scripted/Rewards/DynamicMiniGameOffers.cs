using System.Runtime.ExceptionServices;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MiniGames.Scripted.Rewards;

/// <summary>What a script offers for coins. The player pays what was quoted last.</summary>
public sealed class DynamicMiniGameOffers(ILogger logger)
{
    private const int MaxQuotes = 128;

    private readonly Dictionary<string, (int Coins, GenericRewardsData Rewards)> _quotes = [];
    private bool _purchasing;

    public JObject Quote(string? key, JToken? coins, JToken? rewards, IPlayerState? player)
    {
        if (player == null)
            throw new InvalidOperationException("Coin purchases are unavailable.");
        if (string.IsNullOrWhiteSpace(key) || key.Length > 128)
            throw new ArgumentException("An offer key is required.");
        if (coins is not { Type: JTokenType.Integer } || (long)coins is < 1 or > int.MaxValue)
            throw new ArgumentException("Coin price must be a positive integer.");
        if (rewards is not JArray { Count: > 0 } || rewards.ToObject<GenericRewardsData>() is not { Rewards.Count: > 0 } offered)
            throw new ArgumentException("Offer rewards are required.");
        if (_quotes.Count >= MaxQuotes && !_quotes.ContainsKey(key))
            throw new ArgumentException("Too many offer quotes.");
        var price = (int)coins;
        _quotes[key] = (price, offered);
        return new() { ["key"] = key, ["coins"] = price, ["coinBalance"] = player.Coins, ["affordable"] = price <= player.Coins };
    }

    public JObject Purchase(string? key, IPlayerState? player, DynamicMiniGameServices? services)
    {
        if (player == null || services == null)
            throw new InvalidOperationException("Coin purchases are unavailable.");
        if (key == null || !_quotes.TryGetValue(key, out var quote))
            throw new ArgumentException("Quote the offer before purchasing.");
        if (_purchasing)
            throw new InvalidOperationException("A coin purchase is already in progress.");
        _purchasing = true;
        try
        {
            Exception? failure = null;
            if (!player.TryUseCoin(quote.Coins, () => failure = Deliver(quote.Rewards, services)))
                return Result("insufficientCoins");
            if (failure != null)
                ExceptionDispatchInfo.Throw(failure);
            Report(key, quote.Coins, services);
            return Result("success");
        }
        finally
        {
            _purchasing = false;
        }

        JObject Result(string status) => new() { ["status"] = status, ["coinBalance"] = player.Coins };
    }

    // The coins go after this. When it throws, as when the event has just ended or the saved data is full, the player
    // keeps them. What was noted as bought, and failed only then, is owed and paid later; so it costs its price.
    private static Exception? Deliver(GenericRewardsData rewards, DynamicMiniGameServices services)
    {
        var instance = $"coinOffer:{Guid.NewGuid():N}";
        try
        {
            services.CollectOffer(rewards, instance);
            return null;
        }
        catch (Exception e) when (!services.TakeBackOffer(instance))
        {
            return e;
        }
    }

    private void Report(string key, int coins, DynamicMiniGameServices services)
    {
        try
        {
            services.Track("dynamic_mini_game_coin_offer", new() { ["offer_key"] = key, ["coins"] = coins }, null);
        }
        catch (Exception e)
        {
            logger.Error($"Coin offer analytics failed: {e.Message}", MiniGameUtils.LogTag);
        }
    }
}
