namespace Oravine.Game.Interface.Tutorials.Flow;

/// <summary>A feature's knowledge of its tutorials: which it has, which are still due, and where that is stored.</summary>
public interface ITutorialFlowService
{
    bool IsSupportedInOfflineMode { get; }

    /// <summary>Whether the tutorial is still due.</summary>
    bool IsTutorialActive(string tutorialId);

    void SaveTutorialAsShown(string tutorialId);

    /// <summary>None where the ids come with an event.</summary>
    string[]? GetTutorialIdList();
}

/// <summary>A flow service that needs a connection, and keeps its flags in the preferences under the tutorials' ids.</summary>
public abstract class TutorialFlowService : ITutorialFlowService
{
    public virtual bool IsSupportedInOfflineMode => false;

    public abstract bool IsTutorialActive(string tutorialId);

    public abstract string[]? GetTutorialIdList();

    public virtual void SaveTutorialAsShown(string tutorialId) => Preferences.Current.Set(tutorialId, 1);
}

/// <summary>The flow service of a feature whose controller knows by itself when a step is due, and stores that itself.</summary>
public abstract class AlwaysDueTutorialFlowService : TutorialFlowService
{
    public override bool IsTutorialActive(string tutorialId) => true;

    public override string[]? GetTutorialIdList() => null;

    public override void SaveTutorialAsShown(string tutorialId) { }
}
