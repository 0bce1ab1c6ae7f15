using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;

namespace Oravine.Game.Events.Merge.View;

/// <summary>What the info line has a sentence for.</summary>
public enum LocalizationKeyType
{
    EmptyState = 0,
    LockedState = 1,
    BlockedState = 2,
    ItemMaxState = 3,
    CollectibleMaxState = 4,
    ItemLowState = 5,
    CollectibleLowState = 6,
    SpawnerState = 7,
    UpgradeItemState = 8,
    FeedItemState = 9,
    ProducerState = 10,
}

public readonly record struct MergeChainLocalizationData(LocalizationKeyType Type, string? Key, string? DefaultText);

/// <summary>The line beside a board that names the selected item, says what can be done with it, and deletes it.</summary>
public sealed class ItemSelectionInfoController(LocalizedText? elementInfoText) : Component
{
    private const string DefaultItemName = "Item";

    private MergeGameElementInfoData? _elementInfo;
    private string? _eventId;
    private string? _upgradeItemId;
    private string? _feedItemId;

    public ScenarioBase? InfoButtonEnabledScenario { get; init; }

    public ScenarioBase? InfoButtonDisabledScenario { get; init; }

    public ScenarioBase? TrashButtonEnabledScenario { get; init; }

    public ScenarioBase? TrashButtonDisabledScenario { get; init; }

    public IReadOnlyList<MergeChainLocalizationData> LocalizationDataList { get; init; } = [];

    /// <summary>The item that is on the board, if the line speaks of one.</summary>
    private MergeGameEntity? LiveItem =>
        _elementInfo?.Entity is { isOnBoard: true, isDestroyed: false, hasPosition: true } entity ? entity : null;

    public void Initialize(string? upgradeItemId, string? feedItemId) => (_upgradeItemId, _feedItemId) = (upgradeItemId, feedItemId);

    public void SetDefaultText()
    {
        _elementInfo = null;
        InfoButtonDisabledScenario.ExecuteSafe();
        TrashButtonDisabledScenario.ExecuteSafe();
        var (_, key, text) = EntryOf(LocalizationKeyType.EmptyState);
        elementInfoText?.SetLocalization(key ?? "", text ?? "");
    }

    /// <param name="localizationKeyItemName">Empty for a cell without an item.</param>
    public void CreateNewInfoText(string? eventId, string? localizationKeyItemName, MergeGameElementInfoData localizationKeyDescription)
    {
        _eventId = eventId;
        var (_, key, text) = GetElementInfo(localizationKeyDescription);
        if (elementInfoText != null)
        {
            elementInfoText.SetLocalization(localizationKeyItemName ?? "", DefaultItemName);
            var name = elementInfoText.Shown;
            elementInfoText.SetLocalization(key ?? "", text ?? "", name == "" ? [] : [name]);
        }

        var entity = localizationKeyDescription.Entity;
        (entity?.IsBox() == true ? InfoButtonDisabledScenario : InfoButtonEnabledScenario).ExecuteSafe();
        (CanBeDeleted(entity) ? TrashButtonEnabledScenario : TrashButtonDisabledScenario).ExecuteSafe();
    }

    public MergeChainLocalizationData GetElementInfo(MergeGameElementInfoData elementInfo)
    {
        _elementInfo = elementInfo;
        return EntryOf(TypeOf(elementInfo));
    }

    public void OnInfoButtonClicked()
    {
        if (LiveItem is { } item)
            SignalBus.Get<ItemInfoClickedSignal>().Invoke(item);
    }

    public void OnDeleteButtonClicked()
    {
        if (LiveItem is { } item && CanBeDeleted(item))
            SignalBus.Get<MergeGameEngineSignals.Delete>().Invoke(_eventId, item.position.Position);
    }

    private static bool CanBeDeleted(MergeGameEntity? entity) => entity is { hasLock: true, @lock.Type: CellType.Free, isRemovable: true };

    private MergeChainLocalizationData EntryOf(LocalizationKeyType type) => LocalizationDataList.FirstOrDefault(entry => entry.Type == type);

    private LocalizationKeyType TypeOf(MergeGameElementInfoData info)
    {
        if (info.Entity is not { hasLock: true } entity)
            return LocalizationKeyType.EmptyState;
        if (entity.IsBox())
            return LocalizationKeyType.BlockedState;
        if (entity.@lock.Type == CellType.Locked)
            return LocalizationKeyType.LockedState;

        var itemId = entity.hasItemId ? entity.itemId.Id : null;
        if (itemId != null && itemId == _upgradeItemId)
            return LocalizationKeyType.UpgradeItemState;
        if (itemId != null && itemId == _feedItemId)
            return LocalizationKeyType.FeedItemState;
        if (entity.hasProduce)
            return LocalizationKeyType.ProducerState;
        if (entity is { hasSpawn: true, spawn.Type: SpawnerType.Spawner })
            return LocalizationKeyType.SpawnerState;
        return (entity is { isResource: true, isCollectable: true }, info.IsMaxLevel) switch
        {
            (true, true) => LocalizationKeyType.CollectibleMaxState,
            (true, false) => LocalizationKeyType.CollectibleLowState,
            (false, true) => LocalizationKeyType.ItemMaxState,
            (false, false) => LocalizationKeyType.ItemLowState,
        };
    }
}
