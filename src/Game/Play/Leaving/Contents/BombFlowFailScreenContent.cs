using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Leaving.Contents;

/// <summary>Says that a bomb ended the attempt.</summary>
public sealed class BombFlowFailScreenContent : FailScreenContent
{
    public BombFlowFailScreenContent() : base(nameof(BombFlowFailScreenContent))
    {
        Showcase.Add(new Picture("icons/bomb") { Size = new(300), Shadow = 12 });
        Message.Text = Text.Of("OVER_BOMB_REASON");
    }

    public override bool ShouldDisplay() => LevelManager.Instance is { BombWentOff: true };

    public override void Activate() => Active = true;
}
