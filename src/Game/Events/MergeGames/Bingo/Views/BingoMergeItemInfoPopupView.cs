using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.MergeGames.Bingo.Rules;
using Oravine.Game.Events.MergeGames.Views.ItemInfo;

namespace Oravine.Game.Events.MergeGames.Bingo.Views;

/// <summary>The page of an item of a bingo event. The producers lie on its board, so they have a page too: with what they make.</summary>
public sealed class BingoMergeItemInfoPopupView : MergeChainItemInfoPopupView
{
    private BingoBoardController? _boardController;

    // Both are for items that have a chain.
    public Element? ChainSection { get; init; }

    public Element? LevelText { get; init; }

    /// <summary>Before the page is initialised.</summary>
    public void Configure(BingoBoardController boardController) => _boardController = boardController;

    public BoardItemData? FindItem(string? itemId) => _boardController?.ConfiguredItems.FirstOrDefault(item => item.ItemIdCapability?.Id == itemId);

    public List<string> GetConfiguredOutputs(BoardItemData? producer) => BingoMergeGameConfigValidation.IsProducer(producer)
        ? [
            .. (producer!.ProduceCapability!.Items ?? []).Where(output => output is { NumItemsInCycle: > 0 })
                .Select(output => output.ItemId).OfType<string>().Where(id => FindItem(id) != null).Distinct(),
        ]
        : [];

    /// <summary>The first producer that makes items of the same chain.</summary>
    public BoardItemData? FindSourceProducer(string? itemId) => ChainDataProvider.TryToGetChainId(itemId, out var chainId)
        ? _boardController?.ConfiguredItems.FirstOrDefault(item => GetConfiguredOutputs(item).Exists(output => ChainDataProvider.TryToGetChainId(output, out var other) && other == chainId))
        : null;

    protected override bool CanOpenItem(string itemId) => FindItem(itemId) is { } item && (BingoMergeGameConfigValidation.IsProducer(item) || base.CanOpenItem(itemId));

    protected override void SetPopupHeader()
    {
        var item = FindItem(SelectedItemId);
        if (item != null)
            (SelectedAssetKey, SelectedLocalizationKey, SelectedName) = (item.AssetCapability?.AssetKey, item.LocalizationCapability?.LocalizationKey, item.NameCapability?.Name ?? SelectedItemId);
        var isProducer = BingoMergeGameConfigValidation.IsProducer(item);
        LevelText?.Active = !isProducer;
        if (!isProducer)
            base.SetPopupHeader();
        else if (AssetsProvider.TryGetSprite(SelectedAssetKey, out var sprite))
            SetHeader(new(ShouldDisplay: true, IsSelectedElement: false, sprite), level: 1, isMaxLevel: false, SelectedLocalizationKey, SelectedName);
    }

    protected override void SetPopupContent()
    {
        var isProducer = BingoMergeGameConfigValidation.IsProducer(FindItem(SelectedItemId));
        ChainSection?.Active = !isProducer;
        if (!isProducer)
            base.SetPopupContent();
    }

    protected override void SetPopupExtraContent()
    {
        var outputs = GetConfiguredOutputs(FindItem(SelectedItemId)).Select(TryCreateKnownDisplayData).OfType<ElementDisplayData>().ToList();
        InstantiateExtensionElements(outputs.Count > 0, outputs);
    }

    protected override void SetPopupProducerContent()
    {
        var producer = BingoMergeGameConfigValidation.IsProducer(FindItem(SelectedItemId)) ? null : FindSourceProducer(SelectedItemId);
        var shown = producer == null ? null : TryCreateKnownDisplayData(producer.ItemIdCapability!.Id);
        ProducerSection?.Active = shown != null;
        if (shown != null)
            SourceProducer?.SetItemInfoView(shown, DisplayType.NoArrowRegular);
    }

    /// <summary>Whoever has seen an item knows all that lead to it.</summary>
    protected override bool ShouldDisplayElement(string itemId)
    {
        if (base.ShouldDisplayElement(itemId))
            return true;
        return ChainDataProvider.TryGetChainItemData(itemId, out var chain) && ChainDataProvider.TryGetChainItemIndex(itemId, out var index)
            && chain.Skip(index).Any(higher => higher.ItemId == SelectedItemId || base.ShouldDisplayElement(higher.ItemId!));
    }

    private ElementDisplayData? TryCreateKnownDisplayData(string? itemId) =>
        FindItem(itemId) is { } item && AssetsProvider.TryGetSprite(item.AssetCapability?.AssetKey, out var sprite) ? new(ShouldDisplay: true, IsSelectedElement: false, sprite) : null;
}
