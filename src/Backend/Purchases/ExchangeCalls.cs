using System.Globalization;
using Oravine.Backend.Content;
using Oravine.Backend.Http;

namespace Oravine.Backend.Purchases;

/// <summary>The US dollars that one unit of each currency is worth.</summary>
internal sealed class ExchangeRatesDocument(BackendOptions options) : Document<IReadOnlyDictionary<string, decimal>>(options, "exchange-rates")
{
    protected override IReadOnlyDictionary<string, decimal> Read(Member root) =>
        root.Members().DistinctBy(rate => rate.Name.ToUpperInvariant()).ToDictionary(rate => rate.Name.ToUpperInvariant(), rate => (decimal)rate.Positive());
}

/// <summary>Turns a price into US dollars, for the reports of revenue.</summary>
internal sealed class ExchangeCalls(ExchangeRatesDocument rates) : ICalls
{
    private const decimal HighestAmount = 1_000_000_000;

    public void Map(Routes routes) => routes.PostRepeatable("api/v1/users/{userId}/exchange/convert", call => Convert(call.Read<Request>()));

    private object Convert(Request request)
    {
        if (!rates.Value.TryGetValue(request.Currency.ToUpperInvariant(), out var rate))
            throw Refusal.BadRequest("There is no rate for this currency");
        if (!decimal.TryParse(request.Revenue, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var amount) || amount > HighestAmount)
            throw Refusal.BadRequest("The revenue is no amount");
        return new { convertedRevenue = (amount * rate).ToString("0.00", CultureInfo.InvariantCulture) };
    }

    private sealed record Request(string Currency, string Revenue);
}
