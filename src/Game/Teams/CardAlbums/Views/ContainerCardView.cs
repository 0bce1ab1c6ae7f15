using Oravine.Game.Economy.Rewards.Views;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>A card of the active album among rewards, as a pack shows it when it opens.</summary>
public sealed class ContainerCardView(CardView cardView) : BaseContainerView, ILateUpdate
{
    private ICardsActiveEvent _cardsActiveEvent = null!;

    public static BaseContainerView Build()
    {
        var card = CardView.Build();
        return RewardTemplates.Assemble(new ContainerCardView(card), "Card reward", card.Element);
    }

    [Inject]
    public void Inject(ICardsActiveEvent cardsActiveEvent) => _cardsActiveEvent = cardsActiveEvent;

    /// <param name="data">The card's id.</param>
    public override void Initialize(object? data)
    {
        if (!_cardsActiveEvent.IsActive || _cardsActiveEvent.GetCardViewDataById(data as string) is not ({ } card, var color))
        {
            cardView.Hide();
            return;
        }

        cardView.Initialize(card, color, showDuplicatesBadge: false, showMissingCardFrame: false, isClickable: false).Forget();
        cardView.Show();
    }

    /// <summary>A reward's place is square and of any size; the card takes its width.</summary>
    public void LateUpdate() => cardView.Element.Scale = new(0.94f * ((Element)Owner).Rect.Width / CardView.Size.X);
}
