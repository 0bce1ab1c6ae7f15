/*
 * Plays the steps of an explaining page by putting the animation of each QiroPassInfoPopUpElement
 * below its owner into one unscaled sequence, at the element's own StartTime. Activating the page
 * starts the sequence and closing kills it.
 */
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Interface.Screens;

/// <summary>A page that explains something step by step; each step unfolds in turn.</summary>
public abstract class UnfoldingInfoPopUp : FastAndFullScreenPopUp
{
    private Sequence? _animationSequence;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        StartAnimation();
    }

    public void StartAnimation()
    {
        // Ends an earlier run first, so that two sequences don't move the same elements at once.
        _animationSequence?.Kill();
        _animationSequence = new Sequence().Unscaled().LinkTo(this);
        foreach (var element in Owner.GetAllBelow<QiroPassInfoPopUpElement>())
        {
            element.Initialize();
            _animationSequence.Insert(element.StartTime, element.PlayAnimation());
        }
    }

    public void OnExitButtonDown() => OnCloseButtonDown();

    protected override void OnClosing()
    {
        _animationSequence?.Kill();
        base.OnClosing();
    }
}
