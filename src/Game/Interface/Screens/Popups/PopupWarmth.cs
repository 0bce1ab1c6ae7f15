using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Interface.Screens.Popups;

/// <summary>Keeps the pictures of pop-ups loaded while the badge that opens them is in sight: to draw them takes longer than a tap may wait.</summary>
public sealed class PopupWarmth(IAssetManager assetManager, params IReadOnlyList<IAsset> popups) : Component
{
    private readonly Subscriptions _subscriptions = new();
    private readonly List<SceneObject> _kept = [];
    private bool _isWanted;

    protected override void OnEnable()
    {
        // A level needs the memory, and the lobby's badges live on behind it.
        _subscriptions.On(SignalBus.Get<GameStateChangedSignal>(), (_, to) => Want(to == GameState.LOBBY));
        Want(true);
    }

    protected override void OnDisable()
    {
        _subscriptions.Clear();
        Want(false);
    }

    private void Want(bool isWanted)
    {
        if (_isWanted == isWanted)
            return;
        _isWanted = isWanted;
        foreach (var popup in isWanted ? popups : [])
            Keep(popup).Forget();
        if (isWanted)
            return;
        _kept.ForEach(assetManager.Release);
        _kept.Clear();
    }

    private async Task Keep(IAsset popup)
    {
        var loaded = (await assetManager.LoadAssetAsync<SceneObject>(popup, new(nameof(PopupWarmth)))).Result;
        if (loaded != null && _isWanted)
            _kept.Add(loaded);
        else
            assetManager.Release(loaded);
    }
}
