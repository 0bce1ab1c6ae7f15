/*
 * Gives an expedition its assets without a download. GetAsset reads the theme through the game's
 * bundle service or hands out the template that Chapter builds, and the registration and download
 * tasks are already complete when they are returned.
 */
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.LiveOps;

namespace Oravine.Harness.Expedition;

/// <summary>The shipped theme as the event registers it, with an empty meadow in place of each chapter.</summary>
public sealed class TestExpeditionAssets(TestGame game) : IExpeditionAssetsRegistry
{
    private const string Theme = "themes/expedition.bundle";

    /// <summary>By their names; these are not there.</summary>
    public HashSet<string> Missing { get; } = [];

    /// <summary>
    /// Missing is checked first, so it can hide a chapter too. The bundle name "chapter" gives the
    /// meadow whatever entry is asked for, and any other bundle name leads to the theme.
    /// </summary>
    public IAsset? GetAsset(string entryName, string bundleName)
    {
        if (Missing.Contains(entryName))
            return null;
        return bundleName == "chapter" ? new ResourceAsset("Test/Chapter") : game.Get<IRemoteBundlesService>().Register(Theme).GetAsset(entryName);
    }

    public ILiveOpAssetDownloadHandler GetAssetDownloadHandler(string id) => throw new NotSupportedException();

    public Task<bool> RegisterChapterAssets(IReadOnlyList<LiveOpThemeAssetData>? liveOpAssets) => Task.FromResult(true);

    public Task<bool> RegisterLiveOpAssets(IReadOnlyList<LiveOpThemeAssetData>? liveOpAssets) => Task.FromResult(true);

    public Task<bool> DownloadNextChapterAssets(IReadOnlyList<LiveOpThemeAssetData>? liveOpAssets, string eventId) => Task.FromResult(true);

    public Task<bool> DownloadFtueAssets(string eventId) => Task.FromResult(!Missing.Contains("expedition-ftue-steps"));

    [Template("Test/Chapter")]
    private static SceneObject Chapter()
    {
        // One holder serves both as scene content and as the pop-up's ChapterHolder, so both work
        // on the same object.
        var holder = new ExpeditionChapterHolder();
        return new SceneObject("Chapter") { Content = [holder, new ExpeditionChapterPopup { ChapterHolder = holder }] };
    }
}
