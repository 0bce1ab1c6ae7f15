namespace Oravine.Game.Interface.Tutorials;

/// <summary>Starts the tutorials of one feature.</summary>
public interface ITutorialFlowTrigger
{
    /// <summary>Queues the tutorial, if it is one of this feature's and is due.</summary>
    bool TryTriggerTutorialAction(string tutorialId, int priority);
}
