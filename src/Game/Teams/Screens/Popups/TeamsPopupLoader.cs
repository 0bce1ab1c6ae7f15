using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Teams.Screens.Popups;

/// <summary>Opens the pop-ups of the teams under keys. A key holds one at a time: a new one takes the place of the old one.</summary>
public sealed class TeamsPopupLoader(IPopupService service)
{
    private readonly Dictionary<string, Slot> _slots = [];

    /// <summary>True once the pop-up stands.</summary>
    /// <param name="initialize">Fills the view before it is seen.</param>
    public async Task<bool> OpenAsync<T>(string key, IAsset asset, Action<T> initialize, CancellationToken token) where T : TeamsPopupView
    {
        Close(key);
        var slot = new Slot(CancellationTokenSource.CreateLinkedTokenSource(token));
        // A source that was disposed while the pop-up loaded would not give its token any more.
        var slotToken = slot.Cancellation.Token;
        _slots[key] = slot;
        IPopupView? shown;
        try
        {
            shown = await service.ShowAsync(asset, new TeamsPopupData(Prepare), slotToken);
        }
        catch (Exception failure)
        {
            if (failure is not OperationCanceledException)
                slot.View?.Close();
            Remove(key, slot);
            throw;
        }

        if (shown != null && !slotToken.IsCancellationRequested)
            return slot.IsShown = true;
        if (shown is { IsClosed: false })
            shown.Close();
        Remove(key, slot);
        slotToken.ThrowIfCancellationRequested();
        return false;

        void Prepare(TeamsPopupView view)
        {
            slot.View = view;
            view.OnClosed += () => Remove(key, slot);
            initialize((T)view);
        }
    }

    public void Close(string key)
    {
        if (!_slots.Remove(key, out var slot))
            return;
        slot.Cancellation.Cancel();
        slot.View?.Close();
        slot.Cancellation.Dispose();
    }

    public void CloseAll()
    {
        foreach (var key in _slots.Keys.ToList())
            Close(key);
    }

    /// <summary>Whether a pop-up stands under the key or is on its way.</summary>
    public bool HasPopup(string key) => _slots.ContainsKey(key);

    /// <summary>Whether a pop-up stands under any other key.</summary>
    public bool HasOpenPopupExcept(string? excludedSlot) => _slots.Any(slot => slot.Value.IsShown && slot.Key != excludedSlot);

    // The end of an old pop-up leaves the new one under its key alone.
    private void Remove(string key, Slot slot)
    {
        if (_slots.GetValueOrDefault(key) != slot)
            return;
        _slots.Remove(key);
        slot.Cancellation.Dispose();
    }

    private sealed class Slot(CancellationTokenSource cancellation)
    {
        public CancellationTokenSource Cancellation { get; } = cancellation;

        public TeamsPopupView? View { get; set; }

        public bool IsShown { get; set; }
    }
}
