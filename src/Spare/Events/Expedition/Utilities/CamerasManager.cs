namespace Oravine.Game.Events.Expedition.Utilities;

/// <summary>Where the expedition looks for the cameras of its host, which needs none of them switched. The first one stays.</summary>
public sealed class CamerasManager : Component
{
    public static CamerasManager? Instance { get => field.Exists() ? field : null; private set; }

    public Camera? GUICamera => null;

    public void EnableMainCamera(string key)
    {
    }

    public void DisableMainCamera(string key)
    {
    }

    protected override void OnStart()
    {
        if (Instance == null)
            Instance = this;
        else if (Instance != this)
            Owner.Destroy();
    }
}

/// <summary>Marks what a template has to fill.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class NonEmptyAttribute : Attribute;
