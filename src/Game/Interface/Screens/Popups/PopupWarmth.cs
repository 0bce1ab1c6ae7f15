using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Interface.Screens.Popups;

/// <summary>Keeps the pictures of pop-ups loaded while the badge that opens them is in sight: to draw them takes longer than a tap may wait.</summary>
public sealed class PopupWarmth(IAssetManager assetManager, params IReadOnlyList<IAsset> popups) : Component
{
    private readonly List<SceneObject> _kept = [];

    protected override void OnEnable()
    {
        foreach (var popup in popups)
            Keep(popup).Forget();
    }

    protected override void OnDisable()
    {
        _kept.ForEach(assetManager.Release);
        _kept.Clear();
    }

    private async Task Keep(IAsset popup)
    {
        var loaded = (await assetManager.LoadAssetAsync<SceneObject>(popup, new(nameof(PopupWarmth)))).Result;
        if (loaded != null && IsLive)
            _kept.Add(loaded);
        else
            assetManager.Release(loaded);
    }
}
