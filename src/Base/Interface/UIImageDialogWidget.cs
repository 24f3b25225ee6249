namespace Zephyrine;

/// <summary>A dialog with a picture: a remote image, or a copy of an object.</summary>
public sealed class UIImageDialogWidget : UIDialogWidget
{
    const float ImageHeight = 250;

    public sealed class UIImageDialogConfiguration : UIDialogConfiguration
    {
        public string ImageUrl = "";

        /// <summary>Whether the dialog shows the picture.</summary>
        public bool UseSourceImageSize;

        /// <summary>Copied into the picture's place when there is no remote image.</summary>
        public SceneObject? ImageObject;

        public override void Open(IDialogs ui) => Open<UIImageDialogWidget>(ui);
    }

    protected override int LinesAbove => 1;

    protected override void AddContent(SceneObject card, float width)
    {
        if (Request is not UIImageDialogConfiguration { UseSourceImageSize: true } request)
            return;
        // A low image needs less room.
        float high = KorvexWebTextureManager.GetBundleInfoForTextureName(request.ImageUrl) is { TextureWidth: > 0 } image
            ? width * image.TextureHeight / image.TextureWidth
            : ImageHeight;
        var place = Frame.At(Frame.Top, 0, 0, width, MathF.Min(high, ImageHeight));
        if (request.ImageUrl != "")
            RemotePicture.Create(card, place).Show(request.ImageUrl);
        else if (request.ImageObject is { } thing)
            SceneObject.Instantiate(thing, Kit.Node(card, "Image", place));
    }
}
