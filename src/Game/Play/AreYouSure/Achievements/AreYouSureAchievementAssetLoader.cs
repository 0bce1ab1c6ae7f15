using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Play.AreYouSure.Achievements;

/// <summary>The template of an achievement's view. While it is held, a view is made of it without a wait.</summary>
public sealed class AreYouSureItemTemplate(IAsset asset, AssetHandle handle)
{
    public IAsset Asset => asset;

    /// <summary>False once it has been released.</summary>
    public bool Exists { get; private set; } = true;

    internal void Release(IAssetManager assets)
    {
        Exists = false;
        assets.ReleaseHandle(handle);
    }
}

/// <summary>Holds the achievements' templates from the start of a level to the return to the lobby.</summary>
public sealed class AreYouSureAchievementAssetLoader(IAssetManager assets)
{
    private readonly List<AreYouSureItemTemplate> _loaded = [];
    private CancellationTokenSource? _loading;

    public void LoadAll(IEnumerable<IAreYouSureAchievement> achievements)
    {
        Release();
        _loading = new();
        foreach (var achievement in achievements)
            LoadLate(achievement);
    }

    /// <summary>For one that joins during a level; outside of one it does nothing.</summary>
    public void LoadLate(IAreYouSureAchievement achievement)
    {
        if (_loading != null)
            Load(achievement, _loading.Token).Forget(AreYouSureConst.AreYouSureFeature);
    }

    public void Release()
    {
        _loaded.ForEach(template => template.Release(assets));
        _loaded.Clear();
        _loading?.Cancel();
        _loading?.Dispose();
        _loading = null;
    }

    private async Task Load(IAreYouSureAchievement achievement, CancellationToken released)
    {
        var asset = achievement.ContentAsset;
        var load = await assets.LoadAssetAsync<SceneObject>(asset, new("AreYouSureAchievementAssetLoader"), CancellationToken.None);
        if (!load.IsSuccessful)
            return;
        if (released.IsCancellationRequested)
            assets.ReleaseHandle(load.Handle);
        else
            _loaded.Add(achievement.ContentPrefab = new(asset, load.Handle));
    }
}
