using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Play.Levels;

/// <summary>
/// A point over the board at which is seen whether a pop-up, a curtain or anything else lies over it. Lessons don't count:
/// they speak of the board and want it to go on.
/// </summary>
public sealed class LevelRaycastDetector() : Element("Detector")
{
    private readonly List<Element> _hits = [];
    private long _lastCheckedFrame = -1;
    private bool _cachedResult;

    public bool IsBlocked()
    {
        if (_lastCheckedFrame == Stage.Clock.Frame)
            return _cachedResult;
        _lastCheckedFrame = Stage.Clock.Frame;
        Pointer.RaycastAll(new System.Numerics.Vector2(WorldPosition.X, WorldPosition.Y) + Display.Size / 2, _hits);
        return _cachedResult = _hits.Exists(static hit => !IsLesson(hit));
    }

    private static bool IsLesson(SceneObject hit)
    {
        for (var place = hit; place != null; place = place.Parent)
        {
            if (place.Get<Canvas>() is { Layer: SortingLayers.Tutorial } || place.Get<TutorialView>() != null)
                return true;
        }

        return false;
    }
}

/// <summary>Knows the detector of the play screen that is open.</summary>
public sealed class LevelRaycastDetectorProvider : ILevelRaycastDetectorController
{
    private LevelRaycastDetector? _detector;

    public void Register(LevelRaycastDetector detector) => _detector = detector;

    public void Unregister(LevelRaycastDetector detector)
    {
        if (_detector == detector)
            _detector = null;
    }

    public bool IsBlocked() => _detector.Exists() && _detector!.IsBlocked();
}

[RootInstaller]
public sealed class LevelRaycastDetectorInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<LevelRaycastDetectorProvider>().AsInterfacesAndSelf();
}
