namespace Oravine.Game.Play.Leaving;

/// <summary>One thing that leaving a level costs, told before it happens.</summary>
/// <param name="Name">As analytics call it.</param>
/// <param name="ShouldDisplay">Whether it applies now; always without it.</param>
public sealed record FailScreenContent(string Name, Element View, Func<bool>? ShouldDisplay = null, Action? Activate = null);

/// <summary>
/// Shows what leaving costs, one thing after the other. A button that leaves goes on to the next one, and does what it
/// says when none is left.
/// </summary>
public sealed class FailScreenContentFlow(IReadOnlyList<FailScreenContent> contents)
{
    private int _currentStep = -1;

    /// <summary>Empty past the last one.</summary>
    public string GetCurrentContentFlowName() => _currentStep >= 0 && _currentStep < contents.Count ? contents[_currentStep].Name : "";

    public IReadOnlyList<Element> Views => [.. contents.Select(content => content.View)];

    /// <summary>Begins with the first thing that applies.</summary>
    public void PrepareContentFlow()
    {
        _currentStep = -1;
        foreach (var content in contents)
            content.View.Active = false;
        ActivateNextStep(null);
    }

    public void ActivateNextStep(Action? onAllStepsDone)
    {
        var previous = _currentStep;
        var next = previous + 1;
        while (next < contents.Count && contents[next].ShouldDisplay?.Invoke() == false)
            next++;
        _currentStep = next;
        if (next >= contents.Count)
        {
            onAllStepsDone?.Invoke();
            return;
        }

        if (previous >= 0)
            contents[previous].View.Active = false;
        contents[next].Activate?.Invoke();
        contents[next].View.Active = true;
    }
}
