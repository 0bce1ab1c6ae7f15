using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Interface.Widgets.Icons;

/// <summary>A part of an icon that shows something of the feature's data.</summary>
public interface IIconViewComponent
{
    void Initialize(IIconData data);
}

/// <summary>An icon of a feature. Features derive from it to do something when it is tapped.</summary>
public class IconView : Component, IIconViewComponent, IBadgeClickHandler
{
    public IIconData IconData { get; private set; } = null!;

    public IconContainerType ContainerType { get; set; }

    /// <summary>Locked icons give way to all others when there is too little room.</summary>
    public bool IsLocked { get; protected set; }

    public ScenarioBase? ShowScenario { get; set; }

    public ScenarioBase? HideScenario { get; set; }

    public virtual void Initialize(IIconData data)
    {
        IconData = data;
        SignalBus.Get<RegisterBadgeClickSignal>().Invoke(data.Id, this);
    }

    public virtual Task Show()
    {
        if (IconData is IIconLocationData location)
            location.BadgeInContainerType = ContainerType;
        SignalBus.Get<IconShowSignal>().Invoke(IconData.Id);
        return ShowScenario.ExecuteCommandsSafe();
    }

    public virtual Task Hide() => HideScenario.ExecuteCommandsSafe();

    public virtual void OnClick() => SignalBus.Get<IconClickedSignal>().Invoke(IconData.Id);

    public virtual void OnClickOnline() { }

    public virtual void OnClickOffline() => SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.General);

    protected override void OnCreate()
    {
        if (Owner is Button button)
            button.Clicked += OnClick;
    }
}

/// <summary>On a button that stands among the icons without being one: it only gives way when there is too little room.</summary>
public class LegacyIconView : Component
{
    public virtual bool IsLocked => false;

    internal void SetVisible(bool isVisible)
    {
        if (Owner is Element button)
            (button.Alpha, button.Interactable) = (isVisible ? 1 : 0, isVisible);
    }
}
