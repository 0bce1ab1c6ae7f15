namespace Oravine.Game.Interface.Tutorials.Hands;

/// <summary>The hand and the shade of a tutorial that its scene scripts.</summary>
public sealed class TutorialController(TutorialHandController hand, TutorialBackGroundController background) : Component
{
    /// <summary>No level is scripted as a whole.</summary>
    public static bool IsTutorialLevel => false;

    public bool IsTutorialActive { get; set; }

    public void FinnishTutorial()
    {
        IsTutorialActive = false;
        hand.Deactivate();
        background.Deactivate();
    }
}

/// <summary>Shows, hides and moves a pointing hand.</summary>
public sealed class TutorialHandController : Component
{
    public void Activate() => Owner.Active = true;

    public void Deactivate() => Owner.Active = false;

    public void SetPosition(float x, float y) => ((Element)Owner).Offset = new(x, y);
}

/// <summary>Shows and hides the shade behind a tutorial.</summary>
public sealed class TutorialBackGroundController : Component
{
    public void Activate() => Owner.Active = true;

    public void Deactivate() => Owner.Active = false;
}
