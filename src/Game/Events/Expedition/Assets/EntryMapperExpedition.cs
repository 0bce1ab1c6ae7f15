using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Looks;
using Oravine.Game.Events.Expedition.WorldMap;

namespace Oravine.Game.Events.Expedition.Assets;

/// <summary>Reads from a document inside a bundle what else the bundle holds. None when there is no such document.</summary>
public interface IEntryMapper
{
    Task<IEnumerable<string>?> GetEntryMapping(string bundleUrl, string libraryAssetName);

    /// <param name="assetName">Without effect: the document has the library's name.</param>
    Task<IEnumerable<string>?> GetWorldMapChaptersMapping(string bundleUrl, string libraryAssetName, string assetName);
}

public sealed class EntryMapperExpedition(IRemoteBundlesService remoteBundlesService, IErrorReporter errorReporter, IAssetManager assetManager) : IEntryMapper
{
    public async Task<IEnumerable<string>?> GetEntryMapping(string bundleUrl, string libraryAssetName) =>
        await Load<ExpeditionItemsLibraryConfig>(bundleUrl, libraryAssetName, "DeserializeAsset") is { } library ? library.GetAssetEntries() : null;

    public async Task<IEnumerable<string>?> GetWorldMapChaptersMapping(string bundleUrl, string libraryAssetName, string assetName) =>
        (await Load<WorldMapChapterConfiguration>(bundleUrl, libraryAssetName, "DeserializeChaptersMapping"))?.ChapterMaps.Values;

    private async Task<T?> Load<T>(string bundleUrl, string name, string function) where T : class
    {
        var asset = remoteBundlesService.Register(bundleUrl).GetAsset(name);
        var load = await assetManager.LoadAssetAsync<T>(asset, new(nameof(EntryMapperExpedition)));
        if (load.IsSuccessful)
            return load.Result;

        errorReporter.ReportError(
            ReportLogTag.Expedition, nameof(EntryMapperExpedition), function, $"Failed to load asset: {load.Exception}", "", ELogType.Error, ErrorSource.CUSTOM,
            "", function);
        return null;
    }
}

public static class ExpeditionEntryMapperUtils
{
    /// <summary>All that the library names, each once.</summary>
    public static IReadOnlyCollection<string> GetAssetEntries(this ExpeditionItemsLibraryConfig target)
    {
        IEnumerable<string?> defaults = [target.DefaultInteractionEffect, target.DefaultOverlayEffect, target.DefaultPassedItemState];
        return [.. target.Items.SelectMany(GetItemEntries).Concat(WithName(defaults)).Distinct()];
    }

    public static IReadOnlyCollection<string> GetItemEntries(this ExpeditionItemConfig item) =>
        [.. item.InteractionStates!.Concat(WithName([item.PassedState, item.InteractionEffect, item.OverlayInteractionEffect])).Distinct()];

    private static IEnumerable<string> WithName(IEnumerable<string?> names) => names.Where(name => !string.IsNullOrEmpty(name))!;
}
