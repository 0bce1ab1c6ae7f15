/*
 * Fills and shows a popup about one item, opened either from a clicked entity or by an item id.
 * Both ways store the selection in the Selected properties and then call InitializeItemInfoPopup,
 * which clears the old rows, fills header, chain, held items and producer, and plays the show
 * scenario. The virtual Set methods read that shared selection, so it must be complete before they
 * run. Initialize has to supply the data providers before anything is opened.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.MergeGames.Assets;
using Oravine.Game.Events.MergeGames.Data;

namespace Oravine.Game.Events.MergeGames.Views.ItemInfo;

/// <summary>
/// Tells of one item: its chain, what it holds, and which producer it comes from. Games with other rules replace what
/// stands on it.
/// </summary>
public class MergeChainItemInfoPopupView : Component
{
    private const string DefaultItemName = "Item";
    /// <summary>
    /// Fallback format for the line under the main item; the level is passed as its argument.
    /// </summary>
    private const string DefaultItemSubHeader = "Level {0}";

    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// The row elements made for the present selection, kept so that ClearElements can destroy
    /// them.
    /// </summary>
    private readonly List<MergeChainItemInfoView> _instantiatedElements = [];

    /// <summary>
    /// Raised both on enabling and on disabling, without saying which.
    /// </summary>
    public event Action? VisibilityChanged;

    public ScenarioBase? ShowInfoPopupScenario { get; init; }

    public ScenarioBase? HideInfoPopupScenario { get; init; }

    public LocalizedText? HeaderText { get; init; }

    public MergeChainItemInfoView? MainItem { get; init; }

    public LocalizedText? MainItemSubText { get; init; }

    public string LowLevelLocalizationText { get; init; } = "";

    public string MaxLevelLocalizationText { get; init; } = "";

    /// <summary>Makes an item of the rows.</summary>
    public required Func<MergeChainItemInfoView> BasePrefab { get; init; }

    public required Element InfoElementsHolder { get; init; }

    /// <summary>For what the item holds.</summary>
    public Element? ExtensionElementsHolder { get; init; }

    public Element? ProducerSection { get; init; }

    public MergeChainItemInfoView? SourceProducer { get; init; }

    public Sprite? MainProducerSprite { get; init; }

    public Sprite? SecondaryProducerSprite { get; init; }

    protected MergeChainPreloadedAssetsProvider AssetsProvider { get; private set; } = null!;

    protected IMergeGameQuery MergeGameQuery { get; private set; } = null!;

    protected IChainDataProvider ChainDataProvider { get; private set; } = null!;

    protected IItemDataProvider ItemDataProvider { get; private set; } = null!;

    protected IStateDataProvider StateDataProvider { get; private set; } = null!;

    /// <summary>Null when the page was opened by an id.</summary>
    protected MergeGameEntity? SelectedEntity { get; private set; }

    protected string? SelectedItemId { get; private set; }

    protected string? SelectedAssetKey { get; set; }

    protected string? SelectedLocalizationKey { get; set; }

    protected string? SelectedName { get; set; }

    public void Initialize(
        MergeChainPreloadedAssetsProvider preloadedAssetsProvider, IMergeGameQuery mergeGameQuery, IChainDataProvider chainDataProvider,
        IItemDataProvider itemDataProvider, IStateDataProvider stateDataProvider)
    {
        (AssetsProvider, MergeGameQuery, ChainDataProvider) = (preloadedAssetsProvider, mergeGameQuery, chainDataProvider);
        (ItemDataProvider, StateDataProvider) = (itemDataProvider, stateDataProvider);
        // Comes after the providers are stored, because the click handler uses them.
        Subscribe();
    }

    public void Deinitialize() => Unsubscribe();

    public void Subscribe() => _subscriptions.On(SignalBus.Get<ItemInfoClickedSignal>(), OpenItemInfoPopup);

    public void Unsubscribe() => _subscriptions.Clear();

    public void OpenItemInfoPopup(MergeGameEntity? entity)
    {
        // An entity without an item id or an asset is ignored, and the popup keeps its former
        // selection.
        if (entity is not { hasItemId: true, hasAsset: true })
            return;
        (SelectedEntity, SelectedItemId, SelectedAssetKey) = (entity, entity.itemId.Id, entity.asset.AssetKey);
        (SelectedLocalizationKey, SelectedName) = (entity.hasLocalization ? entity.localization.Key : "", DefaultItemName);
        InitializeItemInfoPopup();
    }

    /// <summary>
    /// Ignores an empty id, a call before Initialize and an item that CanOpenItem refuses. With no
    /// entity selected, the section for held items stays empty. An item without a name shows its id
    /// instead.
    /// </summary>
    public void OpenItemInfoPopup(string? itemId)
    {
        if (string.IsNullOrEmpty(itemId) || ItemDataProvider == null || !CanOpenItem(itemId))
            return;
        var item = ItemDataProvider.GetBoardItemData(itemId);
        (SelectedEntity, SelectedItemId, SelectedAssetKey) = (null, itemId, item.AssetCapability?.AssetKey);
        (SelectedLocalizationKey, SelectedName) = (item.LocalizationCapability?.LocalizationKey, item.NameCapability?.Name ?? itemId);
        InitializeItemInfoPopup();
    }

    /// <summary>
    /// The rows stay in place until the next opening clears them.
    /// </summary>
    public void OnCloseButtonClicked() => HideInfoPopupScenario.ExecuteSafe();

    protected override void OnEnable() => VisibilityChanged?.Invoke();

    protected override void OnDisable() => VisibilityChanged?.Invoke();

    protected virtual void SetPopupHeader()
    {
        // Needs both a picture and a place in the chain; if either is missing, the header isn't
        // touched.
        if (!AssetsProvider.TryGetSprite(SelectedAssetKey, out var sprite) || !ChainDataProvider.TryGetChainItemIndex(SelectedItemId, out var index))
            return;
        // The index counts from 0 and the level from 1, so the first item of a chain is level 1.
        SetHeader(CreateDisplayData(SelectedItemId!, sprite), index + 1, ChainDataProvider.IsMaxLevelItem(SelectedItemId), SelectedLocalizationKey, SelectedName);
    }

    /// <summary>The chain.</summary>
    protected virtual void SetPopupContent()
    {
        if (ChainDataProvider.TryGetChainItemData(SelectedItemId, out var chain))
            InstantiateInfoElements(CreateDisplayData(chain.Select(item => item.ItemId!)), isProducerElement: false);
    }

    /// <summary>What the item holds.</summary>
    protected virtual void SetPopupExtraContent()
    {
        // The pattern also fails for a null entity, so an item opened by id gives an empty list
        // and the extension is switched off.
        List<ElementDisplayData> held = SelectedEntity is { hasSpawn: true, spawn.Type: SpawnerType.Spawner } spawner
            ? CreateDisplayData(spawner.spawn.Items.Select(item => item.ItemId!))
            : [];
        InstantiateExtensionElements(held.Count > 0, held);
    }

    protected virtual void SetPopupProducerContent()
    {
        if (ProducerSection == null)
            return;
        // The picture stays null when there is no view for it or the item has no known producer,
        // and a null picture hides the whole section. Any producer other than MainProducer gets
        // the secondary sprite.
        var picture = SourceProducer != null && ChainDataProvider.TryGetProducer(SelectedItemId, out var producer)
            ? producer == ProducerConsumptionTarget.MainProducer ? MainProducerSprite : SecondaryProducerSprite
            : null;
        if (picture != null)
            SourceProducer!.SetItemInfoView(new(ShouldDisplay: true, IsSelectedElement: false, picture), DisplayType.NoArrowRegular);
        ProducerSection.Active = picture != null;
    }

    /// <summary>Whether the player knows an item.</summary>
    protected virtual bool ShouldDisplayElement(string itemId) => StateDataProvider.DisplayedItems.Contains(itemId);

    /// <summary>
    /// By default an item can be opened by id if it belongs to a chain, since the header needs its
    /// index.
    /// </summary>
    protected virtual bool CanOpenItem(string itemId) => ChainDataProvider.TryGetChainItemIndex(itemId, out _);

    /// <summary>
    /// Clearing must come first, as the content methods add to the same list of elements. The show
    /// scenario comes last, when the popup is already filled.
    /// </summary>
    protected void InitializeItemInfoPopup()
    {
        ClearElements();
        SetPopupHeader();
        SetPopupContent();
        SetPopupExtraContent();
        SetPopupProducerContent();
        ShowInfoPopupScenario.ExecuteSafe();
    }

    protected ElementDisplayData CreateDisplayData(string itemId, Sprite? sprite)
    {
        // The selected item counts as known even if it isn't among the displayed ones. For an
        // unknown item the reward is withheld, while the sprite is still passed on.
        var isSelected = itemId == SelectedItemId;
        var isKnown = isSelected || ShouldDisplayElement(itemId);
        return new(isKnown, isSelected, sprite, isKnown ? GetElementRewardData(itemId) : null);
    }

    /// <summary>None for an item that pays nothing, or several things.</summary>
    protected GenericRewardData? GetElementRewardData(string itemId) =>
        ItemDataProvider.TryGetBoardItemData(itemId)?.ResourceCapability is { Rewards: not null } resource
        && MergeGameEngineViewUtils.ToGenericRewardsData(resource)?.Rewards is [GenericRewardData reward] ? reward : null;

    protected void SetHeader(ElementDisplayData displayData, int level, bool isMaxLevel, string? headerItemLocalizationText, string? fallbackName)
    {
        MainItem?.SetItemInfoView(displayData, DisplayType.NoArrowRegular);
        // Without a localization key the fallback name is shown as plain text; with one it goes
        // along as the fallback.
        if (string.IsNullOrEmpty(headerItemLocalizationText))
            HeaderText?.SetNonLocalizedText(fallbackName ?? "");
        else
            HeaderText?.SetLocalization(headerItemLocalizationText, fallbackName);
        MainItemSubText?.SetLocalization(isMaxLevel ? MaxLevelLocalizationText : LowLevelLocalizationText, DefaultItemSubHeader, level);
    }

    protected void InstantiateInfoElements(List<ElementDisplayData> displayDataList, bool isProducerElement)
    {
        // With isProducerElement set, ExtensionElementsHolder must not be null;
        // InstantiateExtensionElements checks this before it calls.
        var holder = isProducerElement ? ExtensionElementsHolder! : InfoElementsHolder;
        foreach (var (index, displayData) in displayDataList.Index())
            InstantiateElement(BasePrefab, displayData, holder, GetDisplayType(displayData, index == displayDataList.Count - 1, isProducerElement));
    }

    /// <summary>
    /// The holder is switched on or off even when no rows are added, so an extension from an
    /// earlier item doesn't stay visible.
    /// </summary>
    protected void InstantiateExtensionElements(bool activateExtension, List<ElementDisplayData> displayDataList)
    {
        ExtensionElementsHolder?.Active = activateExtension;
        if (ExtensionElementsHolder != null && activateExtension)
            InstantiateInfoElements(displayDataList, isProducerElement: true);
    }

    protected void InstantiateElement(Func<MergeChainItemInfoView> basePrefab, ElementDisplayData displayData, Element holder, DisplayType displayType)
    {
        // The element gets its parent and its data before it is activated, and is then recorded
        // for ClearElements.
        var element = basePrefab();
        holder.Add(element.Owner);
        element.SetItemInfoView(displayData, displayType);
        element.Owner.Active = true;
        _instantiatedElements.Add(element);
    }

    /// <summary>
    /// Arrows lead from one chain item to the next, so the last has none, and green marks the
    /// selected one. A chain of three with the second selected gives ArrowRegular, ArrowGreen,
    /// NoArrowRegular. Held items are no sequence and get no arrows.
    /// </summary>
    protected static DisplayType GetDisplayType(ElementDisplayData displayData, bool isLastElement, bool isProducerElement) =>
        (isProducerElement, displayData.IsSelectedElement, isLastElement) switch
        {
            (true, _, _) => DisplayType.NoArrowRegular,
            (_, false, false) => DisplayType.ArrowRegular,
            (_, true, false) => DisplayType.ArrowGreen,
            (_, false, true) => DisplayType.NoArrowRegular,
            (_, true, true) => DisplayType.NoArrowGreen,
        };

    protected void ClearElements()
    {
        foreach (var element in _instantiatedElements)
            element.Owner.Destroy();
        // Emptied together with the destruction, so that the next opening doesn't destroy the same
        // elements again.
        _instantiatedElements.Clear();
    }

    /// <summary>Leaves out what has no picture.</summary>
    private List<ElementDisplayData> CreateDisplayData(IEnumerable<string> itemIds)
    {
        List<ElementDisplayData> elements = [];
        foreach (var itemId in itemIds)
        {
            // Items are dropped here, before the last row is determined. If the fourth of four has
            // no sprite, the third becomes the last and gets no arrow. Each id must belong to an
            // item with an asset capability.
            if (AssetsProvider.TryGetSprite(ItemDataProvider.GetBoardItemData(itemId).AssetCapability!.AssetKey, out var sprite))
                elements.Add(CreateDisplayData(itemId, sprite));
        }

        return elements;
    }
}
