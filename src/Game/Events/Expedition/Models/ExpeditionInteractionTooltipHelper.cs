namespace Oravine.Game.Events.Expedition.Models;

/// <summary>What the tooltips of the map know about the event. It can borrow a tooltip's place from its item.</summary>
public sealed class ExpeditionInteractionTooltipHelper(IExpeditionEventModel eventModel)
{
    private SceneObject? _holder;
    private SceneObject? _parent;
    private Vector3 _position;

    /// <summary>The tooltip follows its item.</summary>
    public bool UseLiveTooltipPosition => eventModel.GetToggleFromEventOptions(ExpeditionToggles.EventClientOptions.LIVE_TOOLTIP_POSITION_TOGGLE, false);

    public string? EventId => eventModel.EventId;

    public string? EventName => eventModel.EventName;

    /// <summary>Remembers where the holder belongs, before it is moved.</summary>
    public void Keep(SceneObject holder) => (_holder, _parent, _position) = (holder, holder.Parent, holder.Position);

    public void RestoreTooltipHolderToDefault(bool restorePosition)
    {
        if (!_holder.Exists())
            return;

        _holder.SetParent(_parent);
        if (restorePosition)
            _holder.Position = _position with { Z = 0 };
        _holder = null;
    }
}
