/*
 * Offers a row of star buttons and hands the chosen number to the IReviewService. Each star and
 * the close button end in Answer, which picks the service's method by the rating and then closes
 * the pop-up.
 */
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Screens.Messages;

/// <summary>Asks for up to five stars; four and five lead to a public rating.</summary>
public sealed class RateUsPopUp : PopUp
{
    public const string Name = "RateUsPopUp";

    private const int StarCount = 5;
    private const int LeastPositive = 4;

    public override string GetName() => Name;

    /// <summary>
    /// Leaving without a star counts as a rating of 0, which is below LeastPositive and so goes to
    /// OnNoButtonClicked.
    /// </summary>
    public override void OnCloseButtonDown() => Answer(0);

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var popUp = new RateUsPopUp();
        var stars = new Row(14, "Stars");
        for (var i = 1; i <= StarCount; i++)
        {
            // A for loop has one variable for all its rounds. Without this copy each star would
            // answer with its final value, 6.
            var rating = i;
            var star = new Picture("icons/star") { Inset = default, Shadow = 8 };
            stars.Add(new Button($"Star {i}", () => popUp.Answer(rating)) { Size = new(150), Content = [star] });
        }

        return MessageLayout.Build(popUp, Text.Of("RATE_US_TITLE"), MessageLayout.Icon("icons/heart"), MessageLayout.Message(Text.Of("RATE_US_TEXT")), stars);
    }

    private void Answer(int rating)
    {
        var reviews = ServiceLocator.Get<IReviewService>();
        if (rating >= LeastPositive)
            reviews?.OnYesButtonClicked(rating);
        else
            reviews?.OnNoButtonClicked(rating);
        // Without a review service the answer is dropped, but the pop-up still closes. The base is
        // called because the override here would lead back to Answer.
        base.OnCloseButtonDown();
    }
}
