namespace Oravine.Game.Interface.Tutorials.Targets;

/// <summary>Knows the targets of tutorials by their ids. Of two with one id the first counts, for as long as it lives.</summary>
public sealed class TutorialInjector
{
    private readonly Dictionary<string, TutorialObject> _tutorialObjectMap = [];

    public void InjectTutorialObject(TutorialObject tutorialObject) => TryBindTemporary(tutorialObject.TutorialId, tutorialObject);

    public TutorialObject? GetTutorialObjectById(string id) => _tutorialObjectMap.GetValueOrDefault(id) is { IsDestroyed: false } target ? target : null;

    /// <summary>Whether there was such a target, and its page has been thrown away.</summary>
    public bool IsGone(string id) => _tutorialObjectMap.TryGetValue(id, out var target) && target.IsDestroyed;

    /// <summary>False when a living target has the id already.</summary>
    public bool TryBindTemporary(string? id, TutorialObject? target)
    {
        if (string.IsNullOrEmpty(id) || !target.Exists() || GetTutorialObjectById(id) != null)
            return false;
        _tutorialObjectMap[id] = target;
        return true;
    }

    public void UnbindTemporary(string id, TutorialObject target)
    {
        if (_tutorialObjectMap.GetValueOrDefault(id) == target)
            _tutorialObjectMap.Remove(id);
    }
}
