/*
 * Builds a chest and plays its two movements. Fall picks the model and calls back once the chest
 * has landed; Burst is meant for a chest that stands. The body falls and is squashed apart from
 * shadow, rays and flash, so these keep their own place and size. Disabled ends the idle sounds
 * that the movements switch on.
 */
namespace Zephyrine;

/// <summary>A chest that falls onto the page, shakes with impatience, and bursts open.</summary>
public sealed class RewardChest(ModelView view, SceneObject body, SceneObject shadow, SceneObject rays, Picture flash) : Component
{
    public const float OpenSeconds = 0.32f;
    const float Size = 560,
        Height = 900,
        FallSeconds = 0.42f;

    public static RewardChest Create(SceneObject page, Vector2 place)
    {
        var node = Kit.Node(page, "Chest", Frame.At(Frame.Middle, place.X, place.Y, Size, Size));
        var rays = Halo.Create(node, default, 1000);
        var shadow = Light("Glow", 420, "05060A");
        (shadow.KeepsAspect, shadow.Object.Area!.Frame) = (false, Frame.At(Frame.Middle, 0, -150, 460, 90));
        // Squashes about its foot.
        var body = Kit.Node(node, "Body", new(Frame.Middle, Frame.Middle, new(0.5f, 0.24f), new(0, -0.26f * Size), new(Size)));
        var view = Kit.Model(body, Frame.Fill(), share: 0.5f);
        (view.Heading, view.Down, view.CanTurn) = (164, 14, false);
        // A tap on the chest is meant for what lies behind it: the page that opens it.
        view.Picture!.CatchesTouches = false;
        return node.Add(new RewardChest(view, body, shadow.Object, rays, Light("Glow", 760, "FFF6D0")));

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
        // Burst leaves the rays lit, so they are put out here in case the same chest falls again.
        Object.Active = true;
        (rays.Active, flash.Object.Active) = (false, false);
        // A cup borrows the golden chest, and a look not listed gets the plain one.
        string model = look switch
        {
            ContainerType.ChestBronze => "ChestBronze",
            ContainerType.ChestSilver => "ChestSilver",
            ContainerType.ChestGold or ContainerType.Cup => "ChestGold",
            _ => "Chest",
        };
        view.Show(Resources.Load<SceneObject>("Models/" + model));
        view.Model?.Get<AnimationPlayer>()?.Play("Idle");
        AudioManager.Instance?.PlayFX(AudioManager.Effects.chestLeave);
        // The resting place is read anew at each call, so Fall needs a body at rest: begun in
        // mid-air, it would take that height for the ground.
        var foot = body.Area!.Position;
        // The body starts 900 above its foot, and the shadow grows from 0.3 to full size as it
        // comes down.
        Tween
            .To(this, Height, 0, FallSeconds, height =>
            {
                body.Area.Position = foot + new Vector2(0, height);
                body.LocalScale = new(0.9f, 1.14f, 1);
                shadow.LocalScale = new(1 - height / Height * 0.7f);
            })
            .With(Ease.InQuad)
            .OnDone(() =>
            {
                AudioManager.Instance?.PlayFX(AudioManager.Effects.chestDropin);
                AudioManager.Instance?.PlayChestIdleSound(true);
                Sparkles.Burst(Object, new(0, -130), 10, 260);
                // The caller hears of the landing while this squash is only beginning.
                Squash(0.62f, 0.7f);
                landed();
            });
    }

    /// <summary>
    /// Height lost is partly gained in width: at 0.62 tall the body is 1.27 wide, at 1.3 tall only
    /// 0.79.
    /// </summary>
    void Squash(float height, float seconds) =>
        Tween.To(this, height, 1, seconds, tall => body.LocalScale = new(1 + (1 - tall) * 0.7f, tall, 1)).With(Ease.OutElastic);

    /// <summary>Ducks, throws its lid up, and fills the page with light.</summary>
    public void Burst()
    {
        var audio = AudioManager.Instance;
        audio?.PlayChestIdleSound(false);
        audio?.PlayFX(AudioManager.Effects.chestScreenOpen);
        audio?.PlayFX(AudioManager.Effects.chestOpen);
        view.Model?.Get<AnimationPlayer>()?.Play("Open");
        // The empty step makes this a mere timer: the light waits until the lid has had its time
        // to open.
        Tween
            .To(this, 1, 0, OpenSeconds, _ => { })
            .OnDone(() =>
            {
                // Quiet enough for the notes of what flies out to be heard over it.
                audio?.PlayFX(AudioManager.Effects.angelWings, 0.35f);
                audio?.PlayChestIdleOpenSound(true);
                (rays.Active, flash.Object.Active) = (true, true);
                Squash(1.3f, 0.8f);
                Sparkles.Burst(Object, new(0, 20), 34, 520);
                // While its alpha falls from 1 to 0 the flash spreads from 0.6 to 2.2 of its size.
                Tween
                    .To(flash, 1, 0, 0.6f, light =>
                        (flash.Tint, flash.Object.LocalScale) = (flash.Tint with { A = light }, new(2.2f - light * 1.6f))
                    )
                    .OnDone(() => flash.Object.Active = false);
                // Scales the node of the halo, while Halo itself scales the lights within it, so
                // neither overwrites the other.
                Tween.To(rays, 0, 1, 0.4f, size => rays.LocalScale = new(size)).With(Ease.OutBack);
            });
    }

    /// <summary>
    /// Nothing else in this class stops the sound of the open chest, and the idle one would outlast
    /// a chest that goes before Burst.
    /// </summary>
    protected override void Disabled()
    {
        AudioManager.Instance?.PlayChestIdleSound(false);
        AudioManager.Instance?.PlayChestIdleOpenSound(false);
    }
}
