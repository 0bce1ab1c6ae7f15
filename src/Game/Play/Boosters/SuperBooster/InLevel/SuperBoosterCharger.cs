using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters.SuperBooster.InLevel;

/// <summary>How full the charger is after a step.</summary>
public enum SuperBoosterChargerState
{
    NotFullyCharged = 0,
    OneStepToFull = 1,
    FullyCharged = 2,
}

/// <summary>Says whether the charger of a level may fill now.</summary>
public interface ISuperBoosterCharger
{
    bool CanAccumulate();
}

/// <summary>The charger has filled by one step: how full it is, whether the player fires by hand, and whether to skip the animation.</summary>
public sealed class ChargerIncreasedSignal : Signal<SuperBoosterChargerState, bool, bool>;

public sealed class ResetChargerSignal : Signal;

/// <summary>The player has fired the full charger.</summary>
public sealed class SuperBoosterManuallyTriggeredSignal : Signal;

/// <summary>Where the fireballs start.</summary>
public sealed class ChameleonFireballPositionSetSignal : Signal<IReadOnlyList<SceneObject>>;

/// <summary>Keeps the places from which the fireballs start.</summary>
public sealed class SuperBoosterFireballPositionProvider : IListener
{
    public IReadOnlyList<SceneObject> FireballStartPositions { get; set; } = [];

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<ChameleonFireballPositionSetSignal>(), places => FireballStartPositions = places);
}
