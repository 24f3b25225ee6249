namespace Zephyrine;

/// <summary>A chest that falls onto the page, shakes with impatience, and bursts open.</summary>
public sealed class RewardChest : Component
{
    public const float OpenSeconds = 0.32f;
    const float Size = 560,
        Height = 900,
        FallSeconds = 0.42f,
        RaysSize = 1000;
    const string Shut = "Idle",
        Open = "Open";

    static readonly Dictionary<ContainerType, string> _models = new()
    {
        [ContainerType.ChestBronze] = "Models/ChestBronze",
        [ContainerType.ChestSilver] = "Models/ChestSilver",
        [ContainerType.ChestGold] = "Models/ChestGold",
        [ContainerType.Cup] = "Models/ChestGold",
    };

    ModelView _view = null!;
    Picture _flash = null!;
    SceneObject _shadow = null!,
        _body = null!,
        _rays = null!;

    public static RewardChest Create(SceneObject page, Vector2 place)
    {
        var node = Kit.Node(page, "Chest", Frame.At(Frame.Middle, place.X, place.Y, Size, Size));
        var chest = node.Add<RewardChest>();
        chest._rays = Halo.Create(node, default, RaysSize);
        var shadow = Light("Glow", 420, "05060A");
        (shadow.KeepsAspect, shadow.Object.Area!.Frame) = (false, Frame.At(Frame.Middle, 0, -150, 460, 90));
        chest._shadow = shadow.Object;
        // Squashes about its foot.
        chest._body = Kit.Node(node, "Body", new(Frame.Middle, Frame.Middle, new(0.5f, 0.24f), new(0, -0.26f * Size), new(Size)));
        chest._view = Kit.Model(chest._body, Frame.Fill(), share: 0.5f);
        (chest._view.Heading, chest._view.Down, chest._view.CanTurn) = (164, 14, false);
        // A tap on the chest is meant for what lies behind it: the page that opens it.
        chest._view.Picture!.CatchesTouches = false;
        chest._flash = Light("Glow", 760, "FFF6D0");
        return chest;

        Picture Light(string sprite, float size, string tint)
        {
            var light = Kit.Picture(node, sprite, Frame.Sized(size));
            light.Tint = Color.Hex(tint);
            return light;
        }
    }

    /// <param name="landed">It stands, and can be opened.</param>
    public void Fall(ContainerType look, Action landed)
    {
        Object.Active = true;
        (_rays.Active, _flash.Object.Active) = (false, false);
        _view.Show(Resources.Load<SceneObject>(_models.GetValueOrDefault(look, "Models/Chest")));
        _view.Model?.Get<AnimationPlayer>()?.Play(Shut);
        AudioManager.Instance?.PlayFX(AudioManager.Effects.chestLeave);
        var foot = _body.Area!.Position;
        Tween
            .To(this, Height, 0, FallSeconds, height =>
            {
                _body.Area.Position = foot + new Vector2(0, height);
                _body.LocalScale = new(0.9f, 1.14f, 1);
                _shadow.LocalScale = new(1 - height / Height * 0.7f);
            })
            .With(Ease.InQuad)
            .OnDone(() =>
            {
                AudioManager.Instance?.PlayFX(AudioManager.Effects.chestDropin);
                AudioManager.Instance?.PlayChestIdleSound(true);
                Sparkles.Burst(Object, new(0, -130), 10, 260);
                Squash(0.62f, 0.7f);
                landed();
            });
    }

    void Squash(float height, float seconds) =>
        Tween.To(this, height, 1, seconds, tall => _body.LocalScale = new(1 + (1 - tall) * 0.7f, tall, 1)).With(Ease.OutElastic);

    /// <summary>Ducks, throws its lid up, and fills the page with light.</summary>
    public void Burst()
    {
        var audio = AudioManager.Instance;
        audio?.PlayChestIdleSound(false);
        audio?.PlayFX(AudioManager.Effects.chestScreenOpen);
        audio?.PlayFX(AudioManager.Effects.chestOpen);
        _view.Model?.Get<AnimationPlayer>()?.Play(Open);
        Tween
            .To(this, 1, 0, OpenSeconds, _ => { })
            .OnDone(() =>
            {
                audio?.PlayFX(AudioManager.Effects.angelWings);
                audio?.PlayChestIdleOpenSound(true);
                (_rays.Active, _flash.Object.Active) = (true, true);
                Squash(1.3f, 0.8f);
                Sparkles.Burst(Object, new(0, 20), 34, 520);
                Tween
                    .To(_flash, 1, 0, 0.6f, light =>
                        (_flash.Tint, _flash.Object.LocalScale) = (_flash.Tint with { A = light }, new(2.2f - light * 1.6f))
                    )
                    .OnDone(() => _flash.Object.Active = false);
                Tween.To(_rays, 0, 1, 0.4f, size => _rays.LocalScale = new(size)).With(Ease.OutBack);
            });
    }

    public void Leave()
    {
        Object.Active = false;
    }

    protected override void Disabled()
    {
        AudioManager.Instance?.PlayChestIdleSound(false);
        AudioManager.Instance?.PlayChestIdleOpenSound(false);
    }
}
