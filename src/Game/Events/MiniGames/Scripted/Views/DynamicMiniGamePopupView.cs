/*
 * Ties a pop-up's life to its script and to the host's visit analytics. Initialize binds the view
 * tree, ShowAsync begins the visit and tells the script it is shown, and CloseAsync or OnDestroy
 * ends both. With MiniGamePopupViewData it also sends the shown and closed signals; with
 * DynamicMiniGamePopupData it only runs the script.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.MiniGames.Scripted.Host;
using Oravine.Game.Events.MiniGames.Scripted.Runtime;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

/// <summary>The pop-up of a scripted game, and each further one that its script opens.</summary>
public sealed class DynamicMiniGamePopupView : PopupViewBase, IPopupDataInitializable<MiniGamePopupViewData>, IPopupDataInitializable<DynamicMiniGamePopupData>
{
    private DynamicMiniGameBehaviour? _script;
    private DynamicMiniGameHostBridge? _host;

    // Only the main pop-up has it, and reports its visits.
    private MiniGamePopupViewData? _data;
    /// <summary>
    /// Set once by BeginClose and not reset, so closing and then destroying the pop-up reports one
    /// end of the visit.
    /// </summary>
    private bool _closing;

    public void Initialize(DynamicMiniGamePopupData data) => Bind(data.Host);

    public void Initialize(MiniGamePopupViewData data)
    {
        if (data.BaseViewData is not DynamicMiniGameViewData { Host: { } host })
            throw new ArgumentException("Expected DynamicMiniGame view data.");
        _data = data;
        data.PopupName = host.AnalyticsPageName;
        Bind(host);
    }

    public override async Task ShowAsync()
    {
        await base.ShowAsync();
        // The pop-up may have been closed while it was still appearing. No visit may begin then,
        // since its end has been passed already.
        if (_closing)
            return;
        if (_data != null)
            _host?.BeginAnalyticsVisit(_data.PopupName, _data.ImpressionSource);
        _script?.Shown();
        if (_data != null)
            SignalBus.Get<MiniGamePopupShownSignal>().Invoke(_data.Id, new(_data.PopupName, _data.ImpressionSource));
    }

    public override async Task CloseAsync()
    {
        if (_closing)
            return;
        // Comes before detaching, so a further CloseAsync during that step returns at once.
        BeginClose();
        try
        {
            _script?.DetachTree();
        }
        finally
        {
            // Whatever the script leaves behind, the player gets the pop-up closed.
            if (!IsDestroyed)
                await base.CloseAsync();
        }
    }

    protected override void OnDestroy()
    {
        BeginClose();
        // After a normal close this finds the views detached and does nothing; it matters when the
        // pop-up is destroyed without being closed.
        _script?.DetachTree();
    }

    private void Bind(DynamicMiniGameHostBridge host)
    {
        (_host, _script) = (host, Get<DynamicMiniGameBehaviour>() ?? throw new InvalidOperationException("Popup requires DynamicMiniGameBehaviour."));
        try
        {
            // Set before binding, because the script already receives events during BindTree and
            // may ask to close.
            _script.CloseRequested = Close;
            _script.BindTree(host);
            // BindTree can return normally although the host has failed. Throwing here sends that
            // case through the same reporting and detaching as an exception.
            if (host.HasFailed)
                throw new InvalidOperationException(host.Failure);
        }
        catch (Exception e)
        {
            host.ReportError(ScriptRuntime.Describe(e));
            _script.DetachTree();
            throw;
        }
    }

    private void BeginClose()
    {
        if (_closing)
            return;
        _closing = true;
        if (_data == null)
            return;
        _host?.EndAnalyticsVisit();
        SignalBus.Get<MiniGamePopupClosedSignal>().Invoke(_data.Id, new(_data.PopupName, _data.ImpressionSource, ""));
    }
}
