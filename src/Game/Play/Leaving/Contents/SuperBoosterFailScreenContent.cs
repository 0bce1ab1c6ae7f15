using Oravine.Game.Play.Boosters.SuperBooster;

namespace Oravine.Game.Play.Leaving.Contents;

/// <summary>The charged super booster, which a lost level empties.</summary>
public sealed class SuperBoosterFailScreenContent : FailScreenContent
{
    private SuperboosterService _superBooster = null!;

    public SuperBoosterFailScreenContent() : base(nameof(SuperBoosterFailScreenContent))
    {
        Showcase.Add(new Picture("icons/super-booster") { Size = new(280), Shadow = 12 });
        Message.Text = Text.Of("LEAVING_COSTS_SUPER_BOOSTER");
    }

    [Inject]
    public void Inject(SuperboosterService superBooster) => _superBooster = superBooster;

    public override bool ShouldDisplay() => _superBooster.Handler?.IsActiveState() == true;
}
