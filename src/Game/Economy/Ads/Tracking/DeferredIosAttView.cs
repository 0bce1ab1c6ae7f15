using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Economy.Ads.Tracking;

/// <param name="OnConfirm">Runs before the pop-up closes.</param>
public sealed record DeferredIosAttData(Func<Task> OnConfirm);

/// <summary>Tells the player why the system is about to ask for leave to track.</summary>
public sealed class DeferredIosAttView : PopupViewBase, IPopupDataInitializable<DeferredIosAttData>
{
    public const string Asset = "DeferredIosAttPrefab";

    private Func<Task>? _onConfirm;

    public void Initialize(DeferredIosAttData data) => _onConfirm = data.OnConfirm;

    [Template(Asset)]
    private static SceneObject Build()
    {
        var view = new DeferredIosAttView();
        return MessageLayout.Build(
            view, Asset, Text.Of("att_popup_title"), onClose: null, MessageLayout.Icon("icons/device"), MessageLayout.Message(Text.Of("att_popup_text")),
            new BigButton(Text.Of("CONTINUE"), () => view.Confirm().Forget(DeferredIosAttGameAction.Tag)));
    }

    private async Task Confirm()
    {
        if (_onConfirm is not { } onConfirm)
            return;
        _onConfirm = null;
        await onConfirm();
        await CloseAsync();
    }
}
