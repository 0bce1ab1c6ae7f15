using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Interface.Widgets;

/// <summary>The parts of the lobby that can be shown and hidden by themselves.</summary>
public enum LobbyElementType
{
    LeftBadgeContainer = 0,
    RightBadgeContainer = 1,
    BottomBadgeContainer = 2,
    GaeBar = 3,
    NavigationButtonsContainer = 4,
    TopBar = 5,
    LobbyLifeSystem = 6,
}

/// <summary>These parts of the lobby are to come into sight.</summary>
public sealed class ShowElementSignal : Signal<IEnumerable<LobbyElementType>>;

/// <summary>These parts of the lobby are to go out of sight.</summary>
public sealed class HideElementSignal : Signal<IEnumerable<LobbyElementType>>;

/// <summary>Plays the coming and going of one part of the lobby when it is called for.</summary>
public class ShowHideElement(LobbyElementType elementType, ScenarioBase? showScenario = null, ScenarioBase? hideScenario = null) : Component
{
    protected override void OnCreate()
    {
        SignalBus.Get<ShowElementSignal>().Subscribe(ShowUIElement);
        SignalBus.Get<HideElementSignal>().Subscribe(HideUIElement);
    }

    public virtual void ShowUIElement(IEnumerable<LobbyElementType> elements)
    {
        if (elements.Contains(elementType))
            showScenario.ExecuteSafe();
    }

    public virtual void HideUIElement(IEnumerable<LobbyElementType> elements)
    {
        if (elements.Contains(elementType))
            hideScenario.ExecuteSafe();
    }

    protected override void OnDestroy()
    {
        SignalBus.Get<ShowElementSignal>().Unsubscribe(ShowUIElement);
        SignalBus.Get<HideElementSignal>().Unsubscribe(HideUIElement);
    }
}
