namespace Zephyrine;

/// <summary>What tools and new powers may ask of a runner and its figure.</summary>
public static class SpareRunner
{
    extension(ZPRunnerPawn runner)
    {
        /// <summary>How much of the runner can be seen, from 0 to 1.</summary>
        public float GetAlpha() => runner.ModelRenderers is [{ Shown: { } material }, ..] ? material.Color.A : 1;

        /// <summary>Lets things behind the runner shine through him. He keeps his colour, and pets stay as they are.</summary>
        public void SetAlpha(float alpha)
        {
            foreach (var renderer in runner.ModelRenderers.Concat(runner.Outfit.HatParts))
                if (renderer.Material is { } material)
                    material.Color = material.Color.Fade(alpha);
        }

        /// <summary>Brings all clips of the runner and of what he wears to the same moment.</summary>
        /// <param name="t">Seconds.</param>
        public void SetAnimationTime(float t)
        {
            foreach (var player in runner.Outfit.Players.Prepend(runner.ModelAnimComp))
            foreach (var state in player.Live()?.States ?? [])
                state.Time = t;
        }

        /// <summary>Gives the runner so much of a thing, as if he had picked it up.</summary>
        public void AwardItem(BonusItemType item, float amount) =>
            runner.TheGame.Tally.NotifyItemPickedUp(item, ignoreMultiplier: true, amount);

        /// <summary>Plays the usual clip after the present one.</summary>
        public void SetDefaultAnimationForRunnerCharacter() => runner.Body.PlayAnimation(CoreAnims.Default, queued: true);

        /// <summary>The clip of that name among those with which the runner moves now.</summary>
        public ZPAnimationClip? GetZPAnimClipByClipName(string name) =>
            Enum.GetValues<CoreAnims>().Select(runner.Body.GetAnimClip).FirstOrDefault(clip => clip?.PlayedName == name);
    }

    extension(ZPRunnerAnimator animator)
    {
        public bool IsPlayingDefaultIdleAnim() => animator.Idles is [{ IsPlaying: true }, ..];

        public bool IsPlayingAnyIdleAltAnim() => animator.Idles.Skip(1).Any(static idle => idle.IsPlaying);

        public bool IsPlayingAnyIdleAnim() => animator.Idles.Any(static idle => idle.IsPlaying);

        /// <summary>The usual idle clip, and those that come in between.</summary>
        public void GetIdleAnimStats(out ClipState? usual, out List<ClipState> others) =>
            (usual, others) = (animator.Idles.FirstOrDefault(), [.. animator.Idles.Skip(1)]);
    }

    extension(ZPPawn pawn)
    {
        /// <summary>Removes clips, and brings back those of the model's template in their place.</summary>
        public void RemoveZPAnimationClips(IEnumerable<ZPAnimationClip> clips, SceneObject? inModelPrefab)
        {
            if (pawn.ModelAnimComp.Live() is not { } player)
                return;
            var own = inModelPrefab?.Below<AnimationPlayer>(inactive: true)?.Clips;
            foreach (var clip in clips)
            {
                player.Remove(clip.PlayedName);
                if (own?.Find(c => c.Name == clip.PlayedName) is { } before)
                    player.Add(before);
            }
            pawn.BuildAnimStateMap();
        }
    }

    extension(RunnerEffects effects)
    {
        /// <summary>Hangs an effect on a node, with an offset from it.</summary>
        public void UpdateEffectPosition(PawnEnvironmentEffectType kind, SceneObject? node, Vector3 offset)
        {
            if (node is null || effects.PlayingParticleFX.ElementAtOrDefault((int)kind) is not { } effect)
                return;
            effect.Place(node.Position, Quaternion.Identity);
            (effect.LocalPosition, effect.LocalRotation) = (offset, Quaternion.Identity);
        }
    }

    extension(ZPChaserPawn chaser)
    {
        /// <summary>The next frame brings back the usual colour.</summary>
        public void ResetTint() => chaser.Tint(Color.White, 0.99f);
    }
}
