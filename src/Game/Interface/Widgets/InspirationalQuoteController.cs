using Oravine.Game.Interface.Widgets.Items;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Writes the quote of the day on a label.</summary>
public sealed class InspirationalQuoteController(Label quote) : Component
{
    private int _index;

    /// <summary>Goes through all quotes, from the first on.</summary>
    public void ChangeInspirationalQuote() => Show(InsprationalQuotesContainer.Default.GetQuoteWithIndex(_index++));

    protected override void OnStart() => Show(InsprationalQuotesContainer.Default.GetRandomQuote());

    private void Show(InsprationalQuote shown) => quote.Text = Text.Of(shown.GetLocalizationId());
}
