namespace Oravine.Game.Interface.Widgets.Items;

/// <param name="QuoteLocalizationId">The key of the quote's text.</param>
/// <param name="Author">Empty for a saying.</param>
public sealed record InsprationalQuote(string QuoteLocalizationId, string Author = "")
{
    public string GetLocalizationId() => QuoteLocalizationId;
}

/// <summary>Has a quote for every day.</summary>
public sealed record InsprationalQuotesContainer
{
    private static readonly DateTime FirstDay = new(2010, 6, 13, 22, 47, 0);

    private static InsprationalQuotesContainer? _default;

    public static InsprationalQuotesContainer Default => _default ??= SettingsFile.Load<InsprationalQuotesContainer>("quotes");

    public required IReadOnlyList<InsprationalQuote> Quotes { get; init; }

    /// <summary>The quote of the day; the day changes in the late morning.</summary>
    public InsprationalQuote GetRandomQuote() =>
        GetQuoteWithIndex((int)MathF.Round((float)(Stage.Clock.LocalNow - FirstDay).TotalDays));

    // A wrong clock may stand before the first day.
    public InsprationalQuote GetQuoteWithIndex(int index) => Quotes[Math.Abs(index % Quotes.Count)];
}
