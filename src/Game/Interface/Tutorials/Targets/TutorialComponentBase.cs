using System.Runtime.CompilerServices;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Tutorials.Targets;

/// <summary>A part of a canvas that works on a real control. What it misses it reports, which ends the tutorial; it never throws.</summary>
public abstract class TutorialComponentBase : Component
{
    public string TutorialObjectId { get; init; } = "";

    /// <summary>Found by its id when the component is created, unless it is given instead of an id.</summary>
    public TutorialObject? TutorialObject { get; set; }

    public bool IsTutorialObjectIdEmpty() => string.IsNullOrEmpty(TutorialObjectId);

    protected override void OnCreate()
    {
        if (!IsTutorialObjectIdEmpty())
            TutorialObject = QiroApplication.RootContainer.Resolve<TutorialInjector>().GetTutorialObjectById(TutorialObjectId);
        else if (TutorialObject == null)
            Report($"Tutorial id is null or empty on {Owner.Name} - {nameof(TutorialComponentBase)}:{nameof(OnCreate)} method!");
    }

    protected static void Report(string message) => SignalBus.Get<TutorialExceptionSignal>().Invoke(message);

    /// <summary>Reports a fault, with the component and the method in which it was found.</summary>
    protected void Fail(string fault, string joint = "-", [CallerMemberName] string method = "") => Report($"{fault} {joint} {GetType().Name}:{method} method!");

    /// <summary>The target, or none after a report that it was not found.</summary>
    protected TutorialObject? ResolvedTarget([CallerMemberName] string method = "")
    {
        if (TutorialObject == null)
            Fail($"TutorialObject cannot resolved with ID: {TutorialObjectId}", method: method);
        return TutorialObject;
    }

    /// <summary>The target, or none after a report that it is gone.</summary>
    protected TutorialObject? LivingTarget([CallerMemberName] string method = "")
    {
        if (TutorialObject.Exists())
            return TutorialObject;
        Fail($"TutorialObject is null with ID: {TutorialObjectId}", "on", method);
        return null;
    }

    /// <summary>The target's button, or none after a report.</summary>
    protected Button? RequiredButton([CallerMemberName] string method = "")
    {
        if (TutorialObject?.TutorialButton is { IsDestroyed: false } button)
            return button;
        Fail($"TutorialButton is null on TutorialObject with ID: {TutorialObjectId}", method: method);
        return null;
    }
}
